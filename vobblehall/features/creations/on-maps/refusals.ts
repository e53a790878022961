/*
 * Messages for refused actions by their error code. Both features that place works merge them into
 * `CERR`, so either can be loaded alone.
 */
import { OWN_SHOPS } from '../../../../records/creations/on-maps.ts';

export const REFUSALS = {
  not_owner: 'You do not own that onchain (check your linked wallet).',
  biz_limit: `You already run ${OWN_SHOPS} businesses from the 3D Render Studio. Place this one as a normal building, or remove one first.`,
  cr_place: 'Only houses and buildings can stand on a map.',
  cr_size: 'This building was made for another size. Pick the square that fits it.',
};
