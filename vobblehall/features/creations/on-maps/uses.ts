/*
 * Lists what a player can do with a work, as buttons with a text, an optional condition and an
 * action. The actions are wrapped in `whenCalled`, so the code for the maps is imported when one
 * is pressed and not with these lists.
 */
import { crCat, crWallOk } from '../../../../records/creations/categories.ts';
import { whenCalled } from '../../../core/parts.ts';
import type { Use } from '../kit/maker.ts';

const placeInCity = whenCalled(() => import('./placing.ts'), 'crPlaceStart');
const placeInVillage = whenCalled(() => import('./other-maps.ts'), 'crPlaceVillage');
const placeAtLakes = whenCalled(() => import('./other-maps.ts'), 'crPlaceLakes');
const showAtHome = whenCalled(() => import('./other-maps.ts'), 'showAtHome');
const takeBack = whenCalled(() => import('./other-maps.ts'), 'takeBack');

/**
 * Shared by houses and buildings. Offered only while the work stands somewhere.
 */
const back: Use = {
  text: '↶ Take it back',
  fits: ({ stands }) => Boolean(stands),
  press: takeBack,
};

export const houseUses: Use[] = [
  { text: '🏙️ Place in the city or on Zare Vurez', press: placeInCity },
  { text: '🌾 Place on my Village home', press: placeInVillage },
  { text: '🏡 Place on my Korl Lakes lot', press: placeAtLakes },
  back,
];
export const buildingUses: Use[] = [
  { text: '🏙️ Place on the map', fits: ({ data }) => data.cat === 'building', press: placeInCity },
  back,
];

/**
 * Both entries open the same builder, where `showAtHome` tells things from wall pictures by
 * category.
 */
export const homeUses: Use[] = [
  { text: '🏡 Put it in my house', fits: (work) => crCat(work) === 'object', press: showAtHome },
  { text: '🖼️ Hang it', fits: crWallOk, press: showAtHome },
];
