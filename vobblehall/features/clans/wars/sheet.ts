/** The sheet below the map: how to fight, or the state of a district. */
import type { WarDistrict, WarsState } from '../../../../records/clans/wars.ts';
import { el } from '../../../shared/elements.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import { rankingOf } from './ranking.ts';
import { clanCol, dById, isLocked, WAR } from './state.ts';

interface SheetActions {
  /** Shows another part of the sheet, or another district. */
  change(): void;
  attack(district: number, button: HTMLButtonElement): void;
  closeAndOpen(screen: string): void;
}

export function showSheet(sheet: HTMLElement, answers: SheetActions) {
  const { d } = WAR;
  if (!d) return;
  // Keeps the focus on the same button when the sheet is rebuilt.
  const focused = sheet.contains(document.activeElement) ? document.activeElement?.className : '';
  const district = dById(WAR.sel);
  sheet.replaceChildren(...(district ? aboutDistrict(d, district, answers) : aboutWeek(d, answers)));
  const button = [...sheet.querySelectorAll('button')].find(({ className }) => className === focused);
  if (focused) button?.focus({ preventScroll: true });
}

function aboutWeek({ rules, board, feed }: WarsState, { change }: SheetActions) {
  const header = el('header');
  const toggle = el('button', 'cwmore', WAR.more ? 'Hide ▴' : 'Ranking ▾');
  toggle.type = 'button';
  toggle.ariaExpanded = String(WAR.more);
  toggle.onclick = () => {
    WAR.more = !WAR.more;
    change();
  };
  header.append(el('b', null, '⚔️ Tap a district to attack'), toggle);
  if (!WAR.more) return [header];
  const text = `The clan with the most points in a district on Sunday night holds it. Every member who attacked gets ${pts(rules.reward)} coins per district, double for the 4 middle ones ★, and the clan with the most districts gets a bonus.`;
  const news = el('ul');
  for (const { handle, tag, district, pts: points } of feed.slice(0, 6)) {
    const name = dById(district)?.name ?? `#${district}`;
    news.append(el('li', null, `⚔️ ${handle} [${tag}] hit ${name} for ${pts(points)}`));
  }
  return [header, el('p', null, text), rankingOf(board.slice(0, 5)), news];
}

function aboutDistrict(d: WarsState, district: WarDistrict, { change, attack, closeAndOpen }: SheetActions) {
  const { center, name, held, clans, id } = district;
  const { rules } = d;
  const header = el('header');
  const close = el('button', 'cwx', '✕');
  close.type = 'button';
  close.ariaLabel = 'Back to all districts';
  close.onclick = () => {
    WAR.sel = 0;
    change();
  };
  header.append(el('b', null, `${center ? '★ ' : ''}${name}`), close);
  const kind = center
    ? 'Middle district: pays double. Open for clans that lead or held a district next to it. '
    : 'Outer district: open for every clan. ';
  const holder = held
    ? `Held last week by [${held.tag}] (+${rules.hold_pct}% when they defend).`
    : 'Nobody held it last week.';
  const bars = clans.length
    ? clans.map((clan) => barOf(clan, clans[0]?.pts ?? 1))
    : [el('p', null, 'No attacks yet this week. Be the first!')];
  const { text, press } = attackButton(d, district);
  const button = el('button', 'btn cwhit', text);
  button.type = 'button';
  button.disabled = !press;
  if (press === 'attack') button.onclick = () => attack(id, button);
  else if (press) button.onclick = () => closeAndOpen(press);
  const team = `Attack within an hour of your clanmates on the same district: +${rules.team_pct}% per clanmate, up to +${rules.team_max}%.`;
  return [header, el('p', null, kind + holder), ...bars, button, el('small', null, team)];
}

function barOf({ id, tag, pts: points }: WarDistrict['clans'][number], top: number) {
  const row = el('div', 'cwscore');
  const bar = el('i');
  bar.style.width = `${Math.max(4, Math.round((points / top) * 100))}%`;
  bar.style.background = clanCol(id, 55);
  const track = el('span');
  track.append(bar);
  const name = el('b', null, `[${tag}]`);
  name.translate = false;
  row.append(name, track, el('em', null, pts(points)));
  return row;
}

/** The text and the effect of the button: none, an attack, or a screen to open. */
function attackButton({ signed_in, clan, me, rules }: WarsState, district: WarDistrict) {
  if (!signed_in || !me) return { text: 'Sign in to attack ›', press: 'emp' };
  if (!clan) return { text: 'Join a clan to attack ›', press: 'clan' };
  if (!clan.eligible) return { text: `Your clan needs ${rules.need} members (${clan.members} now)` };
  if (isLocked(district)) return { text: '🔒 Lead or hold a district next to it first' };
  if (me.left) return { text: `⚔️ Attack for [${clan.tag}] · ${me.left} left`, press: 'attack' };
  const left = timeUntil(me.next_at);
  return { text: `No attacks left · new ones in ${left}` };
}
