/** Pets, menus, coins and pretty streets on the main map. */
import type { BeautyBoard } from '../../../../records/leisure/beauty.ts';
import type { StockedMenus } from '../../../../records/leisure/menus.ts';
import type { PetsOnMap } from '../../../../records/leisure/pets.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Plot } from '../../../map/state.ts';

const MAX_AGE_MS = 60_000;

interface Streets {
  /** By the owner's handle in lower case. */
  pets: PetsOnMap;
  menus: StockedMenus;
  coins: Plot[];
  beauty: BeautyBoard | null;
}

export const STREETS: Streets = { pets: {}, menus: [], coins: [], beauty: null };

let readAt = 0;

/** Reloads everything in the next frame. */
export function reloadSoon() {
  readAt = 0;
}

/** Reloads once a minute while the streets are visible. */
export function readStreets() {
  if (Date.now() - readAt < MAX_AGE_MS) return;
  readAt = Date.now();
  void storeAnswer('pets', rpc('empire_pets_all'));
  void storeAnswer('menus', rpc('empire_menu_all'));
  void storeAnswer('beauty', rpc('empire_beauty'));
  void readCoins();
}

export function readCoins() {
  const lying = verified() ? rpc('empire_hunt_list') : Promise.resolve([]);
  return storeAnswer(
    'coins',
    lying.then((coins) => coins.map(([, x, y]) => ({ x, y }))),
  );
}

/** Keeps the old data after a failure. Returns whether the request succeeded. */
function storeAnswer<Part extends keyof Streets>(part: Part, answer: Promise<Streets[Part]>) {
  return answer.then(
    (value) => {
      STREETS[part] = value;
      return true;
    },
    () => false,
  );
}

export function install() {
  onWho.after('streets', () => {
    STREETS.coins = [];
    reloadSoon();
  });
}
