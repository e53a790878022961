import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  Object.assign(CERR, REFUSALS);
  V3P.food = whenOpened(() => import('./kitchen-screen.ts'));
  V3P.hall2 = whenOpened(() => import('./hall-screen.ts'));
  V3P.gear = whenOpened(() => import('./gear-screen.ts'));
  Object.assign(CG_IT, ENTRIES);
}

const REFUSALS = {
  not_enough: "You don't have enough of that.",
  need_shop: 'Own a business or a Village home to open a shop.',
  shop_full: 'Your shop is full. Take something back first.',
  already_owned: 'You already own that.',
  bad_qty: 'Pick a valid amount.',
};

const ENTRIES: typeof CG_IT = {
  food: {
    icon: '🍳',
    title: 'Pantry & kitchen',
    subtitle: 'Eat, cook, sell food',
    words: 'eat kitchen hungry',
    groups: { food: 10 },
    picture: 'supermarket',
  },
  hall2: {
    icon: '🏪',
    title: 'Market Hall',
    subtitle: 'Food counter + player shops',
    words: 'buy eggs milk fish vegetables',
    groups: { food: 30 },
    picture: 'd_foodcart',
  },
  gear: {
    icon: '💎',
    title: '$KORL gear',
    subtitle: 'Rods, boat, seeds',
    words: 'strawberry melon fertilizer golden can rod',
    groups: { food: 40 },
    picture: 'pictures/golden-rod.webp',
  },
};
