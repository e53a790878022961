/*
 * Describes the maker of skins, which covers outfits, car wraps and jet colours by their `sub`.
 * Only outfits offer to be worn.
 */
import { part, whenCalled } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

const wear = whenCalled(() => import('./wearing.ts'), 'wear');

/**
 * The keys are typed as unknown so that any `sub` can be looked up. Others are called Skin.
 */
const NAMES = new Map<unknown, string>([
  ['outfit', 'Outfit'],
  ['car', 'Car wrap'],
  ['jet', 'Jet colours'],
]);

export const clothes: Maker = {
  key: 'skin',
  icon: '👕',
  title: 'Skins',
  line: 'Outfits you can wear, car wraps and jet colours.',
  sample: 'skin',
  place: 120,
  reopens: ({ data }) => data.cat === 'skin',
  nameOf: ({ data }) => NAMES.get(data.sub) ?? 'Skin',
  uses: [{ text: '👕 Wear it', fits: ({ data }) => data.sub === 'outfit', press: wear }],
  file: part(() => import('./window.ts')),
};
