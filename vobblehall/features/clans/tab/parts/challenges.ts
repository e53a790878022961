import { type ClanChallenge, type ClanRow, placeExperience } from '../../../../../records/clans/clan.ts';
import { rpc } from '../../../../core/backend.ts';
import { barOf, loadingLine, showFailure, v3Box } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pct, pts } from '../../../../shared/format.ts';
import { clWeekLeft } from '../strip.ts';

export function clChall(body: HTMLElement, { id }: ClanRow) {
  const box = v3Box(body, 'Weekly challenges');
  const grid = el('div', 'clgoals');
  grid.append(loadingLine());
  box.append(grid);
  return fill(box, grid, id);
}

async function fill(box: HTMLElement, grid: HTMLElement, id: number): Promise<void> {
  const all = await rpc('clan_challenges', { p_clan: id }).catch(() => null);
  if (!all) {
    const card = el('div');
    grid.replaceChildren(card);
    return showFailure(card, "Can't be loaded right now.", () => fill(box, grid, id));
  }
  grid.replaceChildren(...all.map(challengeCard));
  const sum = (some: ClanChallenge[]) => pts(some.reduce((total, { xp }) => total + xp, 0));
  const done = `Done so far: ${sum(all.filter((each) => each.done))} of ${sum(all)} XP.`;
  const paid = clWeekLeft().isOver
    ? 'Clan XP was paid out on Friday night. New challenges begin on Monday.'
    : `Clan XP is paid out on Friday night, together with +${placeExperience.join(' / +')} for the top ${placeExperience.length} clans.`;
  box.append(el('small', null, `${done} ${paid}`));
}

function challengeCard(challenge: ClanChallenge) {
  const { title, xp, descr, done } = challenge;
  const card = el('div', done ? 'done' : null);
  const { part, line } = progressOf(challenge);
  card.append(
    el('b', null, `${done ? '✓ ' : ''}${title}`),
    el('em', null, `+${xp} XP`),
    el('p', null, descr),
    barOf(part, 100),
    el('small', null, line),
  );
  return card;
}

/** The green week has no goal to count to. Its bar shows an average of 0 in the middle. */
function progressOf({ code, done, progress, goal }: ClanChallenge) {
  if (code === 'green_week')
    return { part: done ? 100 : 50 + 10 * progress, line: `Clan average ${pct(progress)}` };
  return { part: (100 * progress) / Math.max(1, goal), line: `${pts(progress)} / ${pts(goal)}` };
}
