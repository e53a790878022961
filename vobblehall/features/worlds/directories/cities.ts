import { slot } from '../../../core/slot.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { titleOf, v3Btn } from '../../../panel/kit.ts';
import { ways } from '../../../panel/menu/menu.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

export interface CityRow {
  handle: string;
  score: number;
  likes: number;
  visits: number;
}

/** The players' own cities as last read, and when that was. */
export const MC: { list?: CityRow[]; at: number } = { at: 0 };
const FRESH = 60_000;

/** Opens a player's own city, that of the player without a handle. */
export const mcVisit = slot((_handle?: string) => {});

/** Reads all cities. */
export const mcList = slot(async (): Promise<CityRow[]> => []);

/** Adds a card for each city. */
export const mcCards = slot((_area: HTMLElement, _cities: CityRow[]) => {});

/** All cities that players have built for themselves. There is no list until they can be visited. */
export function install() {
  if (!mcVisit.layers.length || !mcCards.layers.length) return;
  V3P.cities = vCities;
  ways.mycityopen = () => {
    mcVisit();
    return true;
  };
}

export function vCities(body: HTMLElement) {
  titleOf(body, '🏛️ Zezo Hall', 'Every player builds their own city. Tap one to visit it.');
  v3Btn(body, '🏙️ My city', () => mcVisit());
  const area = el('div');
  body.append(area);
  show(area);
  if (!MC.list || Date.now() - MC.at > FRESH) read(area);
}

function show(area: HTMLElement) {
  area.replaceChildren();
  if (MC.list?.length) mcCards(area, MC.list);
  else area.textContent = MC.list ? 'No cities yet. Be the first!' : 'Loading cities…';
}

async function read(area: HTMLElement) {
  try {
    Object.assign(MC, { list: await mcList(), at: Date.now() });
    show(area);
  } catch (error) {
    area.textContent = `Could not load the cities: ${cErr(error)}`;
  }
}
