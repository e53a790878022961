import '../../../../../page/look/worlds/small-city.css';
import { MEDALS } from '../../../../../records/contests/medals.ts';
import { KNOWN_CITIES, type MyZezoRow } from '../../../../../records/worlds/my-zezo/city.ts';
import { cachedReader, createAnswerCache } from '../../../../core/answer-cache.ts';
import { rpc } from '../../../../core/backend.ts';
import { textHash } from '../../../../map/plots/hash.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { headOf, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { counted, pts } from '../../../../shared/format.ts';
import { mcVisit } from '../visit.ts';

const MAX_AGE_MS = 60_000;
const ICONS = ['🏙️', '🌆', '🏘️', '🌇', '🏗️', '🌃', '🏢', '🏡'];

const last = createAnswerCache<MyZezoRow[]>();

/** The best cities. Shared by several screens. */
export const readCities = cachedReader(last, () => rpc('empire_mycity_list'), MAX_AGE_MS);

const lists = {
  cities: cachedAnswer('cities', () => readCities()),
  mycity: cachedAnswer('mycity', () => readCities()),
};

/** Reloads the list after a like or a change. */
export function citiesChanged() {
  last.at = 0;
  void lists.mycity.read();
}

/** The list of cities in Zezo Hall. */
export function screen(body: HTMLElement) {
  headOf(body, '🏛️ Zezo Hall', 'Every player builds their own city. Tap one to visit it.');
  v3Btn(body, '🏙️ My city', () => mcVisit());
  showCities(body, 'cities');
}

export function showCities(body: HTMLElement, on: keyof typeof lists) {
  const area = el('div');
  body.append(area);
  const fill = (cities: MyZezoRow[]) => {
    if (cities.length) mcCards(area, cities);
    else area.append(el('p', 'cnone', 'No cities yet. Be the first!'));
  };
  lists[on].show(area, fill, 'Loading cities…', 'Could not load the cities.');
}

function mcCards(area: HTMLElement, cities: MyZezoRow[]) {
  const list = el('div', 'clist mccities');
  list.append(...cities.map(cardOf));
  area.append(list);
  if (cities.length >= KNOWN_CITIES)
    area.append(el('p', 'cnote', 'These are the best ones. Players show theirs on their profiles.'));
}

function cardOf({ handle, score, likes, views }: MyZezoRow, rank: number) {
  const isMine = handle.toLowerCase() === myKey();
  const card = el('button', isMine ? 'me' : null);
  card.type = 'button';
  const about = el('span');
  about.append(
    el('b', null, isMine ? 'Your city' : `${handle}'s city`),
    el('small', null, `❤️ ${pts(likes)} · ${counted(views, 'visit')}`),
  );
  card.append(el('i', null, MEDALS[rank] ?? iconOf(handle)), about, el('em', null, `⭐ ${pts(score)}`));
  card.onclick = () => mcVisit(isMine ? '' : handle);
  return card;
}

/** Always picks the same icon for a player. */
function iconOf(owner: string) {
  return ICONS[textHash(owner) % ICONS.length];
}
