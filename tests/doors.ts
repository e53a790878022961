/** What features of the city call and extend, for journeys that put one in. */
import '../vobblehall/game.ts';

export * from '../vobblehall/core/ask.ts';
export * from '../vobblehall/zezo/engine/showing.ts';
export * from '../vobblehall/zezo/panels/kit.ts';
export * from '../vobblehall/zezo/panels/panel-tabs.ts';
export * from '../vobblehall/zezo/panels/screens.ts';
