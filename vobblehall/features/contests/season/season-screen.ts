import type { SeasonState } from '../../../../records/contests/season.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { barOf, showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted, pts, timeUntil } from '../../../shared/format.ts';
import { join, START } from '../../land/join.ts';
import { SS, ssLoad } from './season-state.ts';
import { levelTrack } from './track.ts';

/** Activities that count for the season, by the server's names. */
const KINDS: Record<string, string> = {
  rent: 'collect rent',
  missions: 'daily missions',
  bell: 'the opening bell',
  building: 'build or upgrade',
  job: 'work a job',
  race: 'race',
  arcade: 'the arcade',
  farm: 'farm',
  food: 'cook or eat',
  park: 'your theme park',
  trade: 'trade',
  treasure: 'the treasure hunt',
  wallet: 'your wallet streak',
  gift: 'send a gift',
  property: 'buy or sell on the property market',
  creator: 'earn coins as a creator',
};

const month = new Intl.DateTimeFormat('en-GB', { month: 'long', timeZone: 'UTC' });

export function screen(body: HTMLElement) {
  v3Head(body, '🏁 Season track', 'Play every day, level up, collect coins');
  const part = el('div', 'cseason');
  part.append(el('p', 'cnone', 'Loading…'));
  body.append(part);
  const previous = JSON.stringify(SS.d);
  if (SS.d) show(part, SS.d);
  ssLoad(true).then(
    // Only rebuilds the screen after a change, so that buttons don't move under the player's finger.
    (season) => JSON.stringify(season) !== previous && show(part, season),
    () => {
      if (SS.d) return;
      part.replaceChildren();
      showFailure(part, 'Could not load. Try again in a moment.', () => refreshScreen('season'));
    },
  );
}

function show(part: HTMLElement, season: SeasonState) {
  const { signed_in, starts_at, ends_at } = season;
  part.replaceChildren();
  const card = v3Box(part, null, 'ctrack awning');
  const name = `${month.format(new Date(starts_at))} season`;
  if (signed_in) showProgress(card, season, name);
  else {
    const line = el('p');
    everySecond(line, () => {
      line.textContent = `Sign in to start your season. It ends in ${timeUntil(ends_at)}.`;
    });
    card.append(el('h4', null, name), line);
    v3Btn(card, START, join);
  }
  levelTrack(v3Box(part, 'Rewards per level'), season);
  showRules(v3Box(part, 'How you earn season XP'), season);
}

function showProgress(card: HTMLElement, season: SeasonState, name: string) {
  const { level, xp, today, into, rules, ends_at, open, open_before, vip } = season;
  const isDone = level >= rules.levels;
  const ends = el('small');
  everySecond(ends, () => {
    ends.textContent = `${name} · ends in ${timeUntil(ends_at)}`;
  });
  const left = el('div');
  left.append(el('b', null, `Level ${level}${isDone ? ' · max' : ''}`), ends);
  const right = el('div');
  right.append(el('b', 'gold', `${pts(xp)} XP`), el('small', null, `Today +${today} XP`));
  const head = el('div', 'cxpline');
  head.append(left, right);
  const next = isDone
    ? 'You finished the track this season.'
    : `${rules.per_level - into} XP to level ${level + 1}.`;
  card.append(head, barOf(into, rules.per_level), el('p', null, next));
  const text = open ? `🎁 Collect ${counted(open, 'reward')}` : 'Nothing to collect yet';
  v3Btn(card, text, collect, 'coin').disabled = !open;
  if (open_before)
    card.append(
      el('small', null, `${counted(open_before, 'reward')} of last month can be collected this month.`),
    );
  if (vip || !V3P.vip) return;
  const pass =
    '👑 Zera Rizo VIP members get a second reward on every level, plus a bonus on level 10, 20 and 30.';
  card.append(el('p', 'cpass', pass));
  v3Btn(card, '👑 See Zera Rizo VIP', () => showScreen('vip'), 'ghost');
}

/** Reloads the season before the panel is rebuilt. */
async function collect(button: HTMLButtonElement) {
  const message = ({ coins, rewards }: { coins: number; rewards: number }) =>
    `🎁 +${pts(coins)} coins from ${counted(rewards, 'reward')}`;
  const paid = await zezoAct('empire_season_claim', {}, message, button);
  if (paid) confetti();
  await ssLoad(true).catch(() => null);
  refreshScreen('season');
}

function showRules(box: HTMLElement, { rules }: SeasonState) {
  const { day, kind, kinds_max, attack, per_level } = rules;
  const list = el('ul', 'cxprules');
  const add = (points: string, text: string) => {
    const line = el('li');
    line.append(el('b', 'gold', points), el('span', null, text));
    list.append(line);
  };
  add(`${day} XP`, 'for every day you play.');
  const kinds = rules.kinds.flatMap((each) => KINDS[each] ?? []).join(', ');
  add(`+${kind} XP`, `for each different thing you do that day, up to ${kinds_max}: ${kinds}.`);
  add(`+${attack} XP`, 'for every attack in a Clan Clash.');
  const text = `Every ${per_level} XP is one level. A new season starts on the first day of every month (UTC).`;
  box.append(list, el('small', null, text));
}
