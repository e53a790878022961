/** Parts of the game that features call and extend, for journeys that add a feature. */
import '../vobblehall/game.ts';

export { zezoNotify } from '../vobblehall/core/notices.ts';
export { TABS } from '../vobblehall/core/page/tabs.ts';
export { fishGo, readAngler } from '../vobblehall/features/land/boxes/fishing-box.ts';
export { lmGo } from '../vobblehall/features/land/landmarks/go-to-landmark.ts';
export { cityCard } from '../vobblehall/features/land/world-cards.ts';
export { storeNotices } from '../vobblehall/features/players/notices.ts';
export { txNotice } from '../vobblehall/features/wallet/notices.ts';
export { korlPay } from '../vobblehall/features/wallet/payments/korl-pay.ts';
export { plotTap } from '../vobblehall/map/controls/tap.ts';
export { WORLDS } from '../vobblehall/map/frame/layers.ts';
export * from '../vobblehall/map/showing.ts';
export { addWorld, MAPS } from '../vobblehall/map/worlds.ts';
export * from '../vobblehall/panel/kit.ts';
export { CG_CAT } from '../vobblehall/panel/menu/menu-entries.ts';
export * from '../vobblehall/panel/panel-tabs.ts';
export * from '../vobblehall/panel/screens.ts';
export { glideBy } from '../vobblehall/panel/scrolling/glide.ts';
export * from '../vobblehall/shared/ask.ts';
export { numberInput } from '../vobblehall/shared/number-input.ts';
