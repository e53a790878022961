import { MEDALS } from '../../../records/contests/medals.ts';
import { ORD, ORDINANCE_HOURS, ordinanceCodes } from '../../../records/ordinances.ts';
import { cityLikes } from '../../../records/players/likes.ts';
import type { LikesRow, NewsItem, ZezoHall } from '../../../records/town.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { myKey } from '../../map/plots/identity.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { V3 } from '../../map/town.ts';
import { v3Box, v3Head } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { ask } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { ago, pts } from '../../shared/format.ts';
import { lotPicture } from '../land/lot-picture.ts';
import { showPlot } from '../land/show-plot.ts';
import { v3Visit } from './visit.ts';

declare module '../../map/town.ts' {
  interface Town {
    /** The newspaper, newest first. */
    events: NewsItem[];
    /** The ten players with the most likes this week. */
    likes: LikesRow[];
    hall: ZezoHall | null;
  }
}

export function screen(body: HTMLElement) {
  v3Head(body, '🏛️ Zezo Hall', 'The Mayor, the news and the city of the week');
  showMayor(body);
  showLoved(body, V3.likes.slice(0, 8));
  showNews(body, V3.events.slice(0, 15));
}

function showMayor(body: HTMLElement) {
  const { mayor, ordinance } = V3.hall ?? {};
  const box = v3Box(body, null, 'awning');
  const header = el('header', 'cth');
  const name = el('b', null, mayor ? `👑 ${mayor}` : 'No mayor yet');
  name.translate = !mayor;
  header.append(
    name,
    el('small', null, 'Mayor of Korl Zezo'),
    lotPicture({ x: 0, y: 0, handle: '', item: 'cityhall' }),
  );
  const rule =
    'Every Monday the player with the biggest empire becomes Mayor and signs one ordinance for the whole city. Bots are never elected, however big their empires are.';
  box.append(header, el('p', null, rule));
  const order = ordinance && ORD[ordinance];
  kv(box, 'Ordinance', order ? `${order.icon} ${order.title}: ${order.effect}` : 'None this week');
  if (mayor && mayor.toLowerCase() === myKey()) showChoice(box);
}

/** Lets the mayor sign an ordinance. */
function showChoice(box: HTMLElement) {
  const choice = el('div', 'cqs corders');
  for (const code of ordinanceCodes) {
    const { icon, title, effect } = ORD[code];
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.ariaPressed = String(code === V3.hall?.ordinance);
    tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, effect));
    tile.onclick = async () => {
      const question = {
        title: `Sign “${title}”?`,
        text: `${effect}. It holds for the whole city, and you can sign the next one in ${ORDINANCE_HOURS} hours.`,
        yes: 'Sign it',
      };
      if (await ask(question))
        await zezoAct('empire_set_ordinance', { p_code: code }, `📜 Ordinance signed: ${title}`, tile);
    };
    choice.append(tile);
  }
  box.append(choice);
}

function showLoved(body: HTMLElement, likes: LikesRow[]) {
  const box = v3Box(body, '❤️ Zezo of the Week');
  const rule = `Visit cities and like the ones you love (${cityLikes.aWeek} likes per week). The most liked city wins a trophy and ${pts(cityLikes.prize)} coins every Monday.`;
  box.append(el('p', null, rule));
  if (!likes.length) {
    const hint = 'No likes yet this week. Tap a plot of another player and hit ❤️.';
    box.append(el('small', null, hint));
    return;
  }
  const list = el('div', 'clist');
  for (const [index, { handle, likes: hearts }] of likes.entries()) {
    const row = el('button', handle.toLowerCase() === myKey() ? 'me' : null);
    row.type = 'button';
    row.title = `Visit ${handle}`;
    const name = el('b', null, handle);
    name.translate = false;
    row.append(
      el('i', null, MEDALS[index] ?? index + 1),
      avaEl(handle),
      name,
      el('em', null, `❤️ ${pts(hearts)}`),
    );
    row.onclick = () => v3Visit(handle);
    list.append(row);
  }
  box.append(list);
}

const ICONS = new Map([
  ['fire', '🔥'],
  ['burglary', '🦹'],
  ['damage', '💧'],
  ['insured', '🛡️'],
  ['police', '🚓'],
  ['mayor', '👑'],
  ['burn', '🔥'],
  ['sale', '🏷️'],
  ['deed', '📜'],
  ['lease', '🔑'],
  ['build', '🏗️'],
  ['hotWin', '🏆'],
  ['tournament', '🏆'],
  ['companyOwner', '📈'],
  ['auction', '🔨'],
  ['market', '📈'],
]);

function showNews(body: HTMLElement, events: NewsItem[]) {
  const box = v3Box(body, '📰 The Korl Zezo Times');
  if (!events.length) {
    box.append(el('p', null, 'Quiet day in the city.'));
    return;
  }
  const list = el('div', 'clines');
  for (const { kind, text, at, x, y } of events) {
    const hasPlace = x !== null && y !== null;
    const row = el(hasPlace ? 'button' : 'div');
    row.append(el('i', null, ICONS.get(kind) ?? '📰'), el('span', null, text), el('small', null, ago(at)));
    if (row instanceof HTMLButtonElement) row.type = 'button';
    if (hasPlace) row.onclick = () => showPlot({ x, y });
    list.append(row);
  }
  box.append(list);
}
