import { crCat } from '../../../../records/creations/categories.ts';
import { RENDERS, VXFN } from '../../../../records/creations/renders.ts';
import { part } from '../../../core/parts.ts';
import type { Maker } from '../kit/maker.ts';
import { buildingUses } from '../on-maps/uses.ts';

export const studio: Maker = {
  key: 'render',
  icon: '🧊',
  title: '3D Render Studio',
  line: 'Describe your idea and it is built in 3D: a chair, a teddy bear, a Christmas tree and more for your house or garden.',
  sample: 'studio',
  place: 10,
  reopens: (draft) => (RENDERS as readonly string[]).includes(crCat(draft)),
  nameOf({ data }) {
    if (data.cat !== 'building') return data.cat === 'object' ? '3D object' : '3D art';
    const [, business] = VXFN.find(([code]) => code && code === data.fn) ?? [];
    return business ? `${business} · business` : 'Building';
  },
  uses: buildingUses,
  file: part(() => import('./window.ts')),
};
