import { styleOf } from '../../../../records/players/name-styles.ts';
import type { PlayerProfile } from '../../../../records/players/profiles.ts';
import { markAiPlayer, NO_PLAYER } from '../../../core/ai-players.ts';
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
    const text = el('q', null, profile.bio);
    text.translate = false;
    text.dataset.noicon = '';
    card.append(text);
  }
  showStats(card, profile);
  return card;
}

export function showBelongings(body: HTMLElement, { buildings, garage, shares }: PlayerProfile) {
  const { byCode } = ZEZO;
  showItems(
    body,
    'Buildings',
    buildings.map(({ item, n }) => ({ icon: item, name: byCode[item]?.name ?? item, count: n })),
  );
  showItems(
    body,
    'Garage',
    garage.map(({ model }) => ({ icon: carIco(model), name: modelOf(model)?.name ?? model, count: 1 })),
  );
  if (!shares.length) return;
  const box = v3Box(body, 'Company shares');
  for (const { code, n } of shares) kv(box, code, pts(n));
}

function v5Avatar(stage: HTMLCanvasElement, { handle, look, color }: PlayerProfile) {
  let time = 0;
  const draw = () => v5StagePlayer(stage, handle, look, 0.0001 + 0.02 * Math.sin(0.25 * time), color);
  draw();
  const timer = setInterval(() => {
    time += 0.16;
    if (stage.isConnected) draw();
    else clearInterval(timer);
  }, 70);
}

function aboutPlayer({ handle, look, titles, seller, level, rank, clan, fav }: PlayerProfile) {
  const about = el('header');
  const name = el('h3');
  name.append(nameEl(handle, styleOf(look)));
  const summary = `Level ${level} · #${rank} in Korl Zezo${clan ? ` · [${clan}]` : ''}`;
  const marks = [...titles.map((title) => `👑 ${title}`), ...(seller ? ['🤝 Seller'] : [])];
  about.append(name, ...marks.map((mark) => el('em', null, mark)), el('small', null, summary));
  markAiPlayer(handle, () => about.append(el('small', null, NO_PLAYER)));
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

interface OwnedItem {
  icon: string;
  name: string;
  count: number;
}

function showItems(body: HTMLElement, title: string, items: OwnedItem[]) {
  if (!items.length) return;
  const list = el('ul', 'cowned');
  for (const { icon, name, count } of items) {
    const item = el('li');
    item.append(itemIcon(icon), el('small', null, name));
    if (count > 1) item.append(el('b', null, `×${count}`));
    list.append(item);
  }
  v3Box(body, title).append(list);
}
