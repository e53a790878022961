/** AI players' houses at Korl Lakes, as places to visit and examples for new owners. */
import type { HouseDesign, Item } from '../../../records/houses/house-design.ts';
import { h4Rot } from '../../../records/houses/town-houses.ts';
import { cabin } from './houses/cabin.ts';
import { cottage } from './houses/cottage.ts';
import { familyHouse } from './houses/family.ts';
import { farmhouse } from './houses/farmhouse.ts';
import { longhouse } from './houses/longhouse.ts';
import { lookout } from './houses/lookout.ts';
import { manor } from './houses/manor.ts';
import { villa } from './houses/villa.ts';

function painted(design: HouseDesign, colours: Record<string, string>): HouseDesign {
  const g = design.g?.map((item): Item => {
    const [x, y, code, turn = 0, extra = null] = item;
    const colour = colours[code];
    return colour ? [x, y, code, turn, extra, colour] : item;
  });
  return { ...design, ...(g && { g }) };
}

/** With the price of a night. Plans face south. On the other side of a road, houses are rotated to face it. */
export const firstHouses: { lot: number; night: number; design: HouseDesign }[] = [
  { lot: 3, night: 1000, design: { ...farmhouse, wc: '#fbf3e2', roof: { s: 'gable', c: '#c2402a' } } },
  { lot: 5, night: 2500, design: { ...villa, wc: '#ffffff', roof: { s: 'flat', c: '#59606e' } } },
  { lot: 16, night: 1000, design: { ...lookout, wc: '#e7c9a0', roof: { s: 'hip', c: '#3f5f86' } } },
  { lot: 19, night: 1000, design: { ...cottage, wc: '#f6d98c', roof: { s: 'gable', c: '#3c7a94' } } },
  { lot: 27, night: 2500, design: { ...manor, wc: '#f3e6d4', roof: { s: 'hip', c: '#4a5468' } } },
  { lot: 29, night: 1000, design: { ...cabin, wc: '#a9713f', roof: { s: 'gable', c: '#3d7a52' } } },
  {
    lot: 14,
    night: 1000,
    design: { ...h4Rot(familyHouse, 1), wc: '#bcd9e6', roof: { s: 'gable', c: '#d2603a' } },
  },
  { lot: 17, night: 1000, design: { ...longhouse, wc: '#e6ebe6', roof: { s: 'hip', c: '#2f7f78' } } },
  {
    lot: 25,
    night: 1000,
    design: {
      ...painted(familyHouse, { sofa: '#2f6f4f', dresser: '#d9a441' }),
      wc: '#f4c7b0',
      roof: { s: 'hip', c: '#7a3b4e' },
    },
  },
  {
    lot: 9,
    night: 1000,
    design: {
      ...h4Rot(painted(cottage, { sofa: '#c0392b', wardrobe: '#2f6fb3' }), 2),
      wc: '#dfe9d2',
      roof: { s: 'hip', c: '#a5402d' },
    },
  },
];
