// The toolkit has a plain view of the same name; everywhere else a fighter is meant.
global using CharacterGameObject = Corvane.Halcyte.Components.Characters.CharacterGameObject;
