/** What features of the city call and extend, for journeys that put one in. */
import '../vobblehall/game.ts';

export * from '../vobblehall/core/ask.ts';
export * from '../vobblehall/zezo/engine/showing.ts';
export { fishGo, readAngler } from '../vobblehall/zezo/panels/fishing-box.ts';
export * from '../vobblehall/zezo/panels/kit.ts';
export * from '../vobblehall/zezo/panels/panel-tabs.ts';
export * from '../vobblehall/zezo/panels/screens.ts';
export { cityCard } from '../vobblehall/zezo/panels/worlds.ts';
