import {
  attackersNeeded,
  type ClashRules,
  type ClashSide,
  type LiveClash,
} from '../../../../records/clans/clash.ts';
import { once } from '../../../core/backend.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { ago, pts, timeUntil } from '../../../shared/format.ts';
import { arena, fire } from './arena.ts';
import { readClashAgain } from './state.ts';

export function showFight(body: HTMLElement, live: LiveClash, rules: ClashRules) {
  const box = v3Box(body, null, 'cclash');
  const canvas = el('canvas');
  canvas.role = 'img';
  canvas.ariaLabel = `[${live.us.tag}] ${pts(live.us.pts)}, [${live.them.tag}] ${pts(live.them.pts)}`;
  box.append(canvas, tugBar(live), sideColumn(live.us, rules), sideColumn(live.them, rules));
  // The canvas has no width until it is on the page.
  requestAnimationFrame(() => canvas.isConnected && arena(canvas, live, null));
  countdownLine(box, 'Ends in ', live.ends_at);
  if (live.in_roster) showAttack(box, canvas, live, rules);
  else {
    const text =
      "You joined after this clash started, so you can't attack in this one. You are in for the next.";
    box.append(el('p', null, text));
  }
  showRoster(body, live);
  if (live.feed.length) showFeed(body, live);
}

function countdownLine(box: HTMLElement, before: string, until: string) {
  const line = el('p');
  everySecond(line, () => {
    line.textContent = `${before}${timeUntil(until)}.`;
  });
  box.append(line);
}

function tugBar({ us, them }: LiveClash) {
  const all = Math.max(1, us.pts + them.pts);
  const bar = el('div', 'cpull');
  for (const { pts } of [us, them]) {
    const part = el('i');
    part.style.width = `${(100 * pts) / all}%`;
    bar.append(part);
  }
  return bar;
}

function sideColumn(side: ClashSide, rules: ClashRules) {
  const needed = attackersNeeded(side, rules);
  const column = el('div', 'side');
  const name = el('b', null, `[${side.tag}] ${pts(side.pts)}`);
  const outlook = side.in >= needed ? ' ✓' : ` · ${needed} needed`;
  column.append(name, el('small', null, `${side.in} of ${side.size} attacked${outlook}`));
  return column;
}

function showAttack(box: HTMLElement, canvas: HTMLCanvasElement, live: LiveClash, { team_max }: ClashRules) {
  const { left, next_at, team_now } = live;
  const text = left ? `⚔️ Attack (${left} left)` : 'No attacks left';
  const button = v3Btn(box, text, (pressed) => attackNow(pressed, canvas, live));
  button.disabled = !left;
  if (!left) {
    if (next_at) countdownLine(box, 'New attacks in ', next_at);
    else box.append(el('p', null, 'That was your last attack in this clash.'));
    return;
  }
  const bonus = team_now ? `Teamwork bonus right now: +${team_now}%. ` : '';
  box.append(el('p', null, `${bonus}Attack within an hour of your clanmates for up to +${team_max}%.`));
}

async function attackNow(button: HTMLButtonElement, canvas: HTMLCanvasElement, live: LiveClash) {
  button.disabled = true;
  try {
    const { pts: points, team } = await once('clash_attack');
    toast(`⚔️ +${pts(points)} points${team ? ` · teamwork +${team}%` : ''}`);
    sfx('cash');
    await new Promise<void>((done) => fire(canvas, live, true, done));
  } catch (error) {
    refuse(error);
  }
  await readClashAgain();
}

function showRoster(body: HTMLElement, { roster }: LiveClash) {
  const box = v3Box(body, 'Your clan in this clash');
  const list = el('div', 'clist cfighters');
  for (const { handle, me, hits, pts: points } of roster) {
    const row = el('div', me ? 'me' : null);
    row.classList.toggle('idle', !hits);
    const name = el('b', null, `${handle}${me ? ' (you)' : ''}`);
    const attacks = hits ? `${hits} attack${hits > 1 ? 's' : ''}` : 'not yet';
    row.append(avaEl(handle), name, el('em', null, attacks), el('strong', null, pts(points)));
    list.append(row);
  }
  box.append(list);
}

function showFeed(body: HTMLElement, { feed }: LiveClash) {
  const box = v3Box(body, 'Latest attacks');
  const list = el('ul', 'cshots');
  for (const { handle, ours, pts: points, team, at } of feed) {
    const line = el('li');
    const name = el('b', ours ? 'ours' : 'theirs', handle);
    name.translate = false;
    const bonus = team ? ` (teamwork +${team}%)` : '';
    line.append(name, el('span', null, ` +${pts(points)}${bonus}`), el('small', null, ago(at)));
    list.append(line);
  }
  box.append(list);
}
