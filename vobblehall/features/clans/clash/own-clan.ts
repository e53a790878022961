import type { ClashState } from '../../../../records/clans/clash.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { barOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { showScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { ago, counted } from '../../../shared/format.ts';
import { clanRow } from './clan-row.ts';
import { act } from './state.ts';

type Clan = NonNullable<ClashState['clan']>;

/** Shows the player's clan while it isn't in a clash. */
export function showClan(body: HTMLElement, clan: Clan, state: ClashState) {
  showPlaces(body, clan, state);
  if (state.incoming.length) showIncoming(body, clan, state);
  if (state.outgoing.length) showOutgoing(body, clan, state);
  if (clan.eligible) showTargets(body, clan, state);
}

function showPlaces(body: HTMLElement, clan: Clan, { rules: { need, cap } }: ClashState) {
  const { members, eligible } = clan;
  const box = v3Box(body);
  const missing = need - members;
  const outlook = eligible
    ? 'Your clan is ready to fight.'
    : `${counted(missing, 'more member')} and your clan can fight.`;
  clanRow(box, clan, `${members} of ${cap} places filled. ${outlook}`, barOf(members, cap));
  if (missing <= 0) return;
  if (hasEntry('invite')) v3Btn(box, '🎁 Invite players', () => showScreen('invite'));
  box.append(el('small', null, 'While your clan is open to everybody, neighbours move in, too.'));
}

function showIncoming(
  body: HTMLElement,
  { officer, eligible }: Clan,
  { incoming, rules: { hours, need } }: ClashState,
) {
  const box = v3Box(body, 'Challenges for your clan', 'warm');
  for (const challenge of incoming) {
    const { id, tag, members } = challenge;
    const row = clanRow(box, challenge, `${members} members`);
    if (!officer) continue;
    const answers = el('div', 'crow');
    const accept = async (button: HTMLButtonElement) => {
      const title = `Start the clash against [${tag}] now?`;
      if (!(await ask({ title, text: `It runs for ${hours} hours.`, yes: 'Start' }))) return;
      await act(button, 'clash_answer', { p_id: id, p_yes: true }, '⚔️ The clash has started!');
    };
    const decline = (button: HTMLButtonElement) =>
      act(button, 'clash_answer', { p_id: id, p_yes: false }, 'Challenge declined');
    // Members may have left either clan since the challenge.
    const tooFew = !eligible ? 'clash_size' : members < need && 'clash_size_them';
    disableFor(v3Btn(answers, 'Accept', accept), tooFew);
    v3Btn(answers, 'Decline', decline, 'ghost');
    row.append(answers);
  }
  if (!officer) box.append(el('p', null, 'Your leader or an officer can accept.'));
}

function showOutgoing(body: HTMLElement, { officer }: Clan, { outgoing }: ClashState) {
  const box = v3Box(body, 'Waiting for an answer');
  for (const challenge of outgoing) {
    const { id, at, is_bot } = challenge;
    const row = clanRow(
      box,
      challenge,
      `Sent ${ago(at)} · ${is_bot ? 'accepts within the hour' : 'a day to answer'}`,
    );
    if (!officer) continue;
    const takeBack = (button: HTMLButtonElement) =>
      act(button, 'clash_cancel', { p_id: id }, 'Challenge taken back');
    v3Btn(row, 'Take back', takeBack, 'ghost');
  }
}

function showTargets(body: HTMLElement, { officer }: Clan, state: ClashState) {
  const { targets, incoming, outgoing, rules } = state;
  const box = v3Box(body, 'Challenge a clan');
  if (!targets.length) {
    const text = `No other clan is ready right now. A clan needs ${rules.need} members to fight.`;
    box.append(el('p', null, text));
    return;
  }
  if (!officer) box.append(el('p', null, 'Ask your leader or an officer to send the challenge.'));
  // Highlights the first challenge button if there are no other challenges.
  let isNext = !incoming.length && !outgoing.length;
  for (const target of targets) {
    const { id, tag, members, is_bot } = target;
    const row = clanRow(box, target, `${members} members${is_bot ? ' · always accepts' : ''}`);
    if (!officer) continue;
    const challenge = (button: HTMLButtonElement) =>
      act(button, 'clash_challenge', { p_clan: id }, `⚔️ Challenge sent to [${tag}]`);
    v3Btn(row, '⚔️ Challenge', challenge, isNext ? undefined : 'ghost');
    isNext = false;
  }
}
