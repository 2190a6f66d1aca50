global using Corvane.Halcyte.FactoryTypes;
global using Engine;
global using Stellan.Beta;
global using Wendmoor.Fablewick;
global using Stellan.UI;
