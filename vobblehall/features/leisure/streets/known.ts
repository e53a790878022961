/** What everyday life brings to the streets of the main map. */
import type { BeautyBoard } from '../../../../records/leisure/beauty.ts';
import type { StockedMenus } from '../../../../records/leisure/menus.ts';
import type { PetsOnMap } from '../../../../records/leisure/pets.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Plot } from '../../../map/state.ts';

const FRESH = 60_000;

interface Streets {
  /** Who walks with whom, by the owner's name in lower case. */
  pets: PetsOnMap;
  /** The shops that have something on their menu. */
  menus: StockedMenus;
  /** Those that the player may still find today. */
  coins: Plot[];
  beauty: BeautyBoard | null;
}

export const STREETS: Streets = { pets: {}, menus: [], coins: [], beauty: null };

let readAt = 0;

/** Something has changed: the next frame asks for all of it. */
export function lookAgain() {
  readAt = 0;
}

/** Once a minute, while somebody looks at the streets. */
export function readStreets() {
  if (Date.now() - readAt < FRESH) return;
  readAt = Date.now();
  void keep('pets', rpc('empire_pets_all'));
  void keep('menus', rpc('empire_menu_all'));
  void keep('beauty', rpc('empire_beauty'));
  void readCoins();
}

export function readCoins() {
  const lying = verified() ? rpc('empire_hunt_list') : Promise.resolve([]);
  return keep(
    'coins',
    lying.then((coins) => coins.map(([, x, y]) => ({ x, y }))),
  );
}

/** What can't be read stays as it was. Tells whether it could be. */
function keep<Part extends keyof Streets>(part: Part, answer: Promise<Streets[Part]>) {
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
    lookAgain();
  });
}
