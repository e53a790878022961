import { EVK, type Meetup, type MeetupBoard, titleOf } from '../../../../records/clans/meetups.ts';
import { rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import type { ArgumentsFor, Name } from '../../../core/procedures.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { dur, fmtOwnWhen } from '../../../shared/format.ts';

export function showMeetups(box: HTMLElement, board: MeetupBoard | null, changed: () => Promise<void>) {
  box.replaceChildren(el('h4', null, 'Clan meetups'));
  if (!board) return showFailure(box, 'Could not load the meetups.', changed);
  if (!board.meetups.length) box.append(el('p', 'cnone', 'No meetups planned yet.'));
  else {
    const list = el('ul', 'caims');
    list.append(...board.meetups.map((meetup) => meetupRow(meetup, changed)));
    box.append(list);
  }
  if (verified() && !board.can_host)
    box.append(el('small', null, 'Leaders and officers of a clan can plan a meetup.'));
}

function meetupRow(meetup: Meetup, changed: () => Promise<void>) {
  const { id, kind, world, tag, host, going, me, mine } = meetup;
  const row = el('li');
  const text = el('div');
  const time = el('p', 'gold');
  everySecond(time, () => {
    time.textContent = startText(meetup.starts_at);
  });
  const buttons = el('div', 'crow');
  text.append(
    el('b', null, titleOf(meetup)),
    time,
    el('p', null, `[${tag}] ${host} · ${going} going`),
    buttons,
  );
  row.append(el('i', null, EVK[kind]?.icon ?? '🤝'), text);

  async function send<N extends Name>(button: HTMLButtonElement, procedure: N, args: ArgumentsFor<N>) {
    button.disabled = true;
    try {
      await rpc(procedure, args);
      await changed();
    } catch (error) {
      refuse(error);
      button.disabled = false;
      if (textOf(error) === 'meetup_gone') await changed();
    }
  }
  if (verified())
    v3Btn(
      buttons,
      me ? '✓ Going' : "I'm going",
      (button) => send(button, 'empire_meetup_go', { p_id: id, p_on: !me }),
      me ? 'coin' : 'ghost',
    );
  v3Btn(buttons, '✈', () => travel(world), 'ghost').title = 'Go to this map';
  if (!mine) return row;
  const remove = async (button: HTMLButtonElement) => {
    if (await ask({ title: 'Remove this meetup?', yes: 'Remove' }))
      await send(button, 'empire_meetup_del', { p_id: id });
  };
  v3Btn(buttons, '🗑', remove, 'ghost').title = 'Remove this meetup';
  return row;
}

function travel(world: number) {
  if (world === ZEZO.world) toast('You are already on this map.');
  else v5World(world);
}

/** In the player's time zone. */
export function startText(start: string, now = cityNow()) {
  const left = Date.parse(start) - now;
  if (left <= 0) return 'On now';
  return `${fmtOwnWhen(start)} · in ${dur(left / 1000)}`;
}
