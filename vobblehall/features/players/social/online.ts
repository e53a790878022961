import type { OnlineRow } from '../../../../records/players/chat.ts';
import { FRIEND_STEPS } from '../../../../records/players/invites.ts';
import { onWho } from '../../../core/player.ts';
import { v5ShowProfile, v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { MAPS } from '../../../map/worlds.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted, pts } from '../../../shared/format.ts';
import { iconButton, playerButtons } from './player-buttons.ts';
import { playerList, playerRow } from './player-row.ts';
import { countOnline, ON, onlineRead, readOnline } from './who-is-online.ts';

const MAX_AGE_MS = 10_000;

/** Lists everyone online by map. The numbers only include real players. */
export function onlinePanel(body: HTMLElement) {
  void readOnline(MAX_AGE_MS);
  const { rows, hasFailed } = ON;
  if (!rows && hasFailed)
    return showFailure(body, 'Could not load. Try again in a moment.', () => readOnline());
  if (!rows) return void body.append(el('div', 'cwait'), el('div', 'cwait'), el('div', 'cwait'));
  const players = `${counted(countOnline(), 'player')} online now`;
  body.append(el('p', null, `${players}. Fly to their map to wave, chat and visit.`));
  if (rows.every(({ mine, npc }) => mine || npc)) body.append(el('p', 'cnone', nobodyOnlineText()));
  for (const { number, icon, name } of [...MAPS.values()].sort((one, other) => one.number - other.number)) {
    const present = rows.filter(({ w }) => w === number);
    if (!present.length) continue;
    const players = present.filter(({ npc }) => !npc).length;
    const title = `${icon} ${name}${players ? ` · ${players}` : ''}`;
    body.append(el('h4', 'cqh', title), playerList(present.map(rowOf)));
  }
}

export function install() {
  onWho.after('who is online', () => {
    ON.at = 0;
  });
  onlineRead.after('who is online', () => refreshScreen('soc'));
}

function nobodyOnlineText() {
  const reward = FRIEND_STEPS.find(({ level }) => level === 3);
  const invite =
    V3P.invite && reward
      ? ` Invite a friend: you get ${pts(reward.coins)} coins when they reach level ${reward.level}!`
      : '';
  return `Nobody else right now.${invite}`;
}

function rowOf({ h, w, s, lv }: OnlineRow) {
  return playerRow({ handle: h, style: s, level: lv }, (buttons) => {
    if (w !== (ZEZO.world || 0)) v3Btn(buttons, '✈ Go', () => v5World(w), 'ghost');
    iconButton(buttons, '👤', `Profile of ${h}`, () => v5ShowProfile(h));
    playerButtons(buttons, h);
  });
}
