import '../../../page/look/creations/centre.css';
import '../../../page/look/contests/build-contest.css';
import {
  CONTEST_VOTES,
  type ContestEntry,
  type ContestWeek,
  contestPrizes,
} from '../../../records/contests/build-contest.ts';
import { DAYS_TO_COUNT } from '../../../records/players/invites.ts';
import { rpc } from '../../core/backend.ts';
import { toast } from '../../core/message.ts';
import { verified } from '../../core/player.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { SB } from '../../shared/address.ts';
import { showDialog } from '../../shared/dialog.ts';
import { el } from '../../shared/elements.ts';
import { counted, pts } from '../../shared/format.ts';
import { startWork } from '../creations/centre/opening.ts';
import { imageOf } from '../creations/centre/picture.ts';
import { loadOwnWorks } from '../creations/state.ts';
import { studio } from '../creations/studio/studio.ts';
import { showSignInPrompt } from '../land/join.ts';

const MEDALS = ['🥇', '🥈', '🥉'];
const day = new Intl.DateTimeFormat('en-GB', { weekday: 'short', day: 'numeric', month: 'short' });

const week = cachedAnswer('contest', () => rpc('empire_contest'), { fresh: 30_000 });

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '🏆 Build contest',
    `A new theme every week. Enter one creation, vote for your ${CONTEST_VOTES} favourites.`,
  );
  week.show(body, (contest) => contestPanel(body, contest), 'Loading…', 'Could not load.');
}

function contestPanel(body: HTMLElement, { theme, ends, votes_left, counts, entries, last }: ContestWeek) {
  const box = v3Box(body, null, 'rich ctheme');
  const text = el('div');
  text.append(el('small', null, 'This week’s theme'), el('b', null, theme.t));
  box.append(el('i', null, theme.i), text);
  // The contest ends at midnight, so show the day before.
  const lastDay = day.format(Date.parse(ends) - 1);
  const prizes = `${contestPrizes.map(pts).join(' / ')} coins`;
  body.append(el('p', null, `Ends ${lastDay} · Prizes: ${prizes}`));
  const row = el('div', 'crow');
  if (verified()) {
    const own = entries.find(({ mine }) => mine);
    v3Btn(row, '🎨 Enter a creation', () => contestPick(own));
    v3Btn(row, '🧊 Make something', () => startWork(studio), 'ghost');
    body.append(row);
  } else showSignInPrompt(body, 'Sign in to enter what you make, and to vote.');
  const votes = `Votes left this week: ${Math.max(0, votes_left)} of ${CONTEST_VOTES}. You can’t vote for yourself. Neighbours show what they made, too, and leave the prizes to players.`;
  body.append(el('p', null, votes));
  if (counts === false) {
    const need = `Your votes count, and you can win, once you have played on ${DAYS_TO_COUNT} days.`;
    body.append(el('small', null, need));
  }
  if (entries.length) body.append(gridOf(entries));
  else body.append(el('p', 'cnone', 'No entries yet. Be the first!'));
  if (last) showLast(body, last);
}

function gridOf(entries: ContestEntry[]) {
  const grid = el('div', 'centries');
  grid.append(...entries.map(cardOf));
  return grid;
}

function cardOf(entry: ContestEntry) {
  const { id, name, by, votes, mine, voted } = entry;
  const card = el('article', mine ? 'me' : null);
  const title = el('b', null, name);
  title.translate = false;
  card.append(
    pictureOf({ ...entry, thumb: SB + entry.thumb }),
    title,
    el('small', null, `by ${by} · ❤️ ${pts(votes)}`),
  );
  if (mine) card.append(el('em', null, 'Your entry'));
  else {
    const vote = async (button: HTMLButtonElement) => {
      const message = voted ? 'Vote removed' : '❤️ Voted!';
      await zezoAct('empire_contest_vote', { p_entry: id, p_on: !voted }, message, button);
      week.changed();
    };
    v3Btn(card, voted ? '💔 Remove vote' : '❤️ Vote', vote, voted ? 'ghost' : '');
  }
  return card;
}

function pictureOf(work: Parameters<typeof imageOf>[0]) {
  const picture = el('div', 'wkpic');
  picture.append(imageOf(work));
  return picture;
}

function showLast(body: HTMLElement, { theme, top }: NonNullable<ContestWeek['last']>) {
  const box = v3Box(body, `Last week: ${theme.i} ${theme.t}`);
  for (const [index, { name, by, votes }] of top.entries())
    box.append(el('p', null, `${MEDALS[index]} ${name} · by ${by} · ❤️ ${pts(votes)}`));
}

/** Lets the player pick one of their creations. It replaces an earlier entry. */
async function contestPick(entered?: ContestEntry) {
  const { mine } = await loadOwnWorks();
  if (!mine) return toast('Your creations could not be read.');
  const works = [...mine.drafts, ...mine.owned].filter(({ thumb }) => thumb);
  if (!works.length) return toast('Make something in the Builder Centre first.');
  const dialog = el('dialog', 'centrypick');
  dialog.append(
    el('h3', null, '🏆 Pick your entry'),
    el('p', null, 'Pick one of your own creations. You can change it until the week ends.'),
  );
  if (entered?.votes) {
    const had = `Your entry has ${counted(entered.votes, 'vote')}.`;
    dialog.append(el('small', null, `${had} Votes go back to the voters when you change it.`));
  }
  const grid = el('div', 'centries');
  for (const work of works) {
    const tile = el('button');
    tile.type = 'button';
    const title = el('b', null, work.name);
    title.translate = false;
    tile.append(pictureOf({ ...work, name: '' }), title);
    tile.onclick = async () => {
      const isIn = await zezoAct(
        'empire_contest_enter',
        { p_id: work.id },
        '🏆 You are in the contest!',
        tile,
      );
      if (!isIn) return;
      dialog.close();
      week.changed();
    };
    grid.append(tile);
  }
  dialog.append(grid);
  v3Btn(dialog, 'Close', () => dialog.close(), 'ghost');
  showDialog(dialog);
}
