// Namespaces that most files speak of. Tests and scenes share this list.
global using System.Diagnostics.CodeAnalysis;
global using System.Globalization;
global using System.Numerics;
global using Corvane.EngineTools;
global using Corvane.EngineTools.GameDataSystem;
global using Corvane.EngineTools.GameEventSystem;
global using Corvane.EngineTools.LocalizationSystem;
global using Corvane.Halcyte;
global using Corvane.Halcyte.AppComponents;
global using Corvane.Halcyte.Components.Characters;
global using Corvane.Halcyte.EventTypes;
global using Corvane.Halcyte.FactorySheetTypes;
global using Corvane.Halcyte.FactoryTypes;
global using Corvane.Halcyte.Types;
global using Engine;
global using Stellan;
global using Stellan.Alpha;
global using Stellan.Beta;
global using Stellan.DataBind;
global using Stellan.UI;
global using Wendmoor.Fablewick;
global using Wendmoor.Fablewick.FactoryTypeHelpers;
global using Wendmoor.Fablewick.Guides;

// The toolkit has a plain view of the same name; everywhere else a fighter is meant.
global using CharacterGameObject = Corvane.Halcyte.Components.Characters.CharacterGameObject;
