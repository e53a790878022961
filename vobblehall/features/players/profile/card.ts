import { styleOf } from '../../../../records/players/name-styles.ts';
import type { PlayerProfile } from '../../../../records/players/profiles.ts';
import { markResident, NO_PLAYER } from '../../../core/residents.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Box } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';
import { fmtYear, pts } from '../../../shared/format.ts';
import { carIco, modelOf } from '../../garage/vehicles.ts';
import { v5StagePlayer } from '../looks/stage.ts';
import { nameEl } from '../social/name.ts';

/** Shows who a player is. Callers add buttons to the returned card. */
export function v5ProfileCard(body: HTMLElement, profile: PlayerProfile) {
  const card = v3Box(body, null, 'cplayer');
  card.style.setProperty('--own', profile.color);
  const stage = el('canvas');
  Object.assign(stage, { width: 240, height: 300 });
  card.append(stage, aboutPlayer(profile));
  v5Avatar(stage, profile);
  if (profile.bio) {
    const words = el('q', null, profile.bio);
    words.translate = false;
    words.dataset.noicon = '';
    card.append(words);
  }
  showStats(card, profile);
  return card;
}

export function showBelongings(body: HTMLElement, { buildings, garage, shares }: PlayerProfile) {
  const { byCode } = ZEZO;
  showThings(
    body,
    'Buildings',
    buildings.map(({ item, n }) => ({ icon: item, name: byCode[item]?.name ?? item, count: n })),
  );
  showThings(
    body,
    'Garage',
    garage.map(({ model }) => ({ icon: carIco(model), name: modelOf(model)?.name ?? model, count: 1 })),
  );
  if (!shares.length) return;
  const box = v3Box(body, 'Company shares');
  for (const { code, n } of shares) kv(box, code, pts(n));
}

function v5Avatar(stage: HTMLCanvasElement, { handle, look, color }: PlayerProfile) {
  let passed = 0;
  const draw = () => v5StagePlayer(stage, handle, look, 0.0001 + 0.02 * Math.sin(0.25 * passed), color);
  draw();
  const timer = setInterval(() => {
    passed += 0.16;
    if (stage.isConnected) draw();
    else clearInterval(timer);
  }, 70);
}

function aboutPlayer({ handle, look, titles, seller, level, rank, clan, fav }: PlayerProfile) {
  const about = el('header');
  const name = el('h3');
  name.append(nameEl(handle, styleOf(look)));
  const place = `Level ${level} · #${rank} in Korl Zezo${clan ? ` · [${clan}]` : ''}`;
  const marks = [...titles.map((title) => `👑 ${title}`), ...(seller ? ['🤝 Seller'] : [])];
  about.append(name, ...marks.map((mark) => el('em', null, mark)), el('small', null, place));
  markResident(handle, () => about.append(el('small', null, NO_PLAYER)));
  if (fav) about.append(el('small', null, `Favourite ticker: ${fav}`));
  return about;
}

function showStats(card: HTMLElement, { value, plots, island, ach, limited, bets, joined }: PlayerProfile) {
  const stats = el('div', 'cstand');
  kv(stats, 'Empire value', coins(value));
  kv(stats, 'Plots', island ? `${pts(plots)} (+${pts(island)} 🌴)` : pts(plots));
  kv(stats, 'Achievements', pts(ach.length));
  kv(stats, 'Limited', pts(limited));
  kv(stats, 'Big Game', bets ? `${bets.won} / ${bets.played} won` : '—');
  kv(stats, 'Joined', fmtYear(joined));
  card.append(stats);
}

interface Thing {
  icon: string;
  name: string;
  count: number;
}

function showThings(body: HTMLElement, title: string, things: Thing[]) {
  if (!things.length) return;
  const list = el('ul', 'cowned');
  for (const { icon, name, count } of things) {
    const thing = el('li');
    thing.append(itemIcon(icon), el('small', null, name));
    if (count > 1) thing.append(el('b', null, `×${count}`));
    list.append(thing);
  }
  v3Box(body, title).append(list);
}
