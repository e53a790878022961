import type { MeRecord } from '../../../records/city.ts';
import {
  ACTIVE_LEVEL,
  CREWS,
  DAYS_TO_COUNT,
  FRIEND_MADE,
  FRIEND_STEPS,
  FRIENDS_PAY,
  INVITED_WITHIN,
  type InvitedFriend,
  type Invites,
  WALLET_FRIEND,
  WELCOME,
  type Welcome,
} from '../../../records/players/invites.ts';
import { rpc } from '../../core/backend.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { coins } from '../../panel/coins.ts';
import { barOf, v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { showScreen } from '../../panel/screens.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { shareLink } from './invite-link.ts';
import { giftsOf } from './invited.ts';

const FRIENDS = cachedAnswer('invite', () => rpc('empire_ref_me'), { fresh: 30_000 });

export function screen(body: HTMLElement, { handle, perks }: MeRecord) {
  const invites = FRIENDS.now();
  v3Head(body, '🎁 Invite friends', 'Big coin bonuses for every friend');
  const box = v3Box(body, 'Your invite link', 'awning');
  shareLink(box, handle);
  kv(box, 'Friends invited', invites?.friends.length ?? perks?.invited ?? 0);
  const { ref_by, joined_at } = perks ?? {};
  const isNew = joined_at && cityNow() - Date.parse(joined_at) < INVITED_WITHIN;
  showLadder(body);
  showCrews(body, invites?.active ?? 0);
  showFriends(body);
  if (isNew && !ref_by) askWhoInvited(body);
}

/** The highest reward gets a remark: it isn't for the last step, and would look like a mistake. */
const HIGHEST_REWARD = Math.max(...FRIEND_STEPS.map((step) => step.coins));

const levels = FRIEND_STEPS.map(({ level, coins: each, forFriend }) => [
  String(level),
  `Friend reaches level ${level}`,
  `${each === HIGHEST_REWARD ? 'The big one! ' : ''}+${pts(each)} coins for you${forFriend ? `, +${pts(forFriend)} for them` : ''}`,
]);
const creation = ['🎨', 'Friend puts a first creation onchain', `+${pts(FRIEND_MADE)} coins for you`];

const LADDER = [
  ['🎉', 'Friend joins with your link', `They get ${pts(WELCOME)} coins + a free plot next to yours`],
  ...levels.slice(0, -1),
  creation,
  ...levels.slice(-1),
  ['🔗', 'Friend gets the Tessel Wallet bonus', `+${pts(WALLET_FRIEND)} with your link to the wallet`],
];

function showLadder(body: HTMLElement) {
  const box = v3Box(body, 'What you earn per friend');
  const list = el('div', 'clines');
  for (const [icon, step, reward] of LADDER) {
    const line = el('div');
    line.append(
      el('i', /\d/.test(icon ?? '') ? 'clevel' : null, icon),
      el('b', null, step),
      el('small', null, reward),
    );
    list.append(line);
  }
  const { ofRent, aWeek } = FRIENDS_PAY;
  const payout = `Your coins come day by day: ${100 * ofRent}% of what their shops earn.`;
  const rule = `Friends count once they have played on ${DAYS_TO_COUNT} days, and don’t share a home with you: ${aWeek} of them a week.`;
  box.append(el('p', null, payout), list, el('small', null, rule));
  v3Btn(box, 'My link to the wallet', () => showScreen('walletbonus'), 'ghost');
}

function showCrews(body: HTMLElement, active: number) {
  const box = v3Box(body, `Crew bonuses (friends at level ${ACTIVE_LEVEL} or higher)`);
  for (const { friends, title, coins: bonus } of CREWS) {
    const crew = el('div', active >= friends ? 'ccrew done' : 'ccrew');
    crew.append(
      el('b', null, title),
      el('em', null, `${Math.min(active, friends)} / ${friends}`),
      el('small', null, `${friends} friends · +${pts(bonus)}`),
      barOf(active, friends),
    );
    box.append(crew);
  }
  const [first] = FRIEND_STEPS;
  box.append(el('p', null, `Friends count here once they have brought you ${pts(first?.coins ?? 0)} coins.`));
}

function showFriends(body: HTMLElement) {
  const box = v3Box(body, 'Your friends');
  const failure = 'Your friends list shows up after the next update.';
  FRIENDS.show(box, (invites) => listFriends(box, invites), 'Loading…', failure);
}

function listFriends(box: HTMLElement, { friends, active, earned }: Invites) {
  if (!friends.length) {
    const first = `No friends yet. Share your link: the first one is worth ${pts(FRIEND_STEPS[0]?.coins ?? 0)} coins as soon as they reach level ${ACTIVE_LEVEL}.`;
    box.append(el('p', null, first));
    return;
  }
  kv(box, `Have brought you ${pts(FRIEND_STEPS[0]?.coins ?? 0)} coins`, active);
  kv(box, 'Earned from invites', coins(earned), 'gold');
  const list = el('div', 'clines cfriends');
  for (const friend of friends) {
    const line = el('div');
    const name = el('b', null, friend.handle);
    name.translate = false;
    line.append(
      avaEl(friend.handle),
      name,
      el('em', null, `Lv ${friend.lv}`),
      el('small', null, friend.made ? `🎨 creator · ${nextFrom(friend)}` : nextFrom(friend)),
    );
    list.append(line);
  }
  box.append(list);
}

function nextFrom({ lv, days, counts, made, brought }: InvitedFriend) {
  if (!counts) return 'no bonuses: plays on the device or network of another player';
  const reached = FRIEND_STEPS.filter(({ level }) => level <= lv);
  const open = reached.reduce((sum, { coins: each }) => sum + each, made ? FRIEND_MADE : 0);
  if (days < DAYS_TO_COUNT) {
    const played = `played on ${days} of ${DAYS_TO_COUNT} days`;
    return open ? `${played}, then up to ${pts(open)} coins, day by day` : played;
  }
  if (brought < open) return `${pts(brought)} of ${pts(open)} paid`;
  const next = FRIEND_STEPS.find(({ level }) => level > lv);
  return next ? `next: level ${next.level} → +${pts(next.coins)}` : 'all level bonuses paid';
}

/** For players who have joined without the link. */
function askWhoInvited(body: HTMLElement) {
  const box = v3Box(body, 'Were you invited?');
  const row = el('form', 'crow clink');
  const field = el('label', 'cfield');
  const input = el('input');
  input.placeholder = '@handle of your friend';
  input.ariaLabel = input.placeholder;
  input.autocapitalize = 'none';
  input.spellcheck = false;
  field.append(input);
  row.append(field);
  const claim = v3Btn(row, 'Claim', () => row.requestSubmit(), 'ghost');
  row.onsubmit = (event) => {
    event.preventDefault();
    const name = input.value.trim();
    if (!name) return input.focus();
    const friend = name.startsWith('@') ? name : `@${name}`;
    const message = (welcome: Welcome) => `🎁 ${giftsOf(welcome, friend)}`;
    void zezoAct('empire_referral', { p_ref: friend }, message, claim);
  };
  box.append(row);
}
