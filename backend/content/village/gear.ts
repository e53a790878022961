import { castCooldowns } from '../../../records/leisure/fishing.ts';
import type { Gear } from '../../../records/leisure/food.ts';

interface GearOnSale extends Gear {
  /** Pieces per pack. */
  pieces: number;
}

function tool(korl: number, code: string, icon: string, name: string, about: string): GearOnSale {
  return { code, icon, name, korl, about, gives: null, pieces: 0 };
}

function pack(
  korl: number,
  code: string,
  icon: string,
  name: string,
  effect: string,
  about: string,
): GearOnSale {
  return { code, icon, name, korl, about, gives: effect, pieces: 10 };
}

function castEvery(minutes: number) {
  return `Cast every ${minutes} minutes for your first ${castCooldowns.tiredAfter} fish a day.`;
}

const { rod_carbon, rod_gold } = castCooldowns;

export const gear: GearOnSale[] = [
  tool(5_000, 'rod_carbon', '🎣', 'Carbon rod', `Light as a promise. ${castEvery(rod_carbon)}`),
  tool(15_000, 'rod_gold', '🎣', 'Golden rod', `The fish feel honoured. ${castEvery(rod_gold)}`),
  tool(25_000, 'boat_fish', '🚤', 'Fishing boat', 'Takes you out to tuna, swordfish and lobster.'),
  tool(
    20_000,
    'can_gold',
    '💧',
    'Golden watering can',
    'Whatever you plant from now on grows a fifth faster.',
  ),
  pack(600, 'pack_straw', '🍓', '10 strawberry seeds', 'seed_strawberry', 'Ripe in 12 hours. Guard them.'),
  pack(1_000, 'pack_melon', '🍈', '10 melon seeds', 'seed_melon', 'Ripe in a day. Bring a barrow.'),
  pack(
    250,
    'pack_fert',
    '🧪',
    '10 bags of fertilizer',
    'fertilizer',
    'Halves what a bed still needs. Smells.',
  ),
];
