import { type ClashState, clashRules } from '../../../../records/clans/clash.ts';
import { MINUTE } from '../../../../records/time.ts';
import { showScreen } from '../../../panel/screens.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import type { CityEvent } from '../../home-screen/happenings.ts';
import { CS, csLoad } from './state.ts';

export async function clashEvents() {
  return [eventOf(await csLoad())];
}

/** Attacks that the player has left, or challenges that they can answer for the clan. */
export async function countClashActions() {
  const { live, incoming, clan } = CS.d && Date.now() - CS.at < MINUTE ? CS.d : await csLoad();
  if (live) return live.left;
  return clan?.officer ? incoming.length : 0;
}

function eventOf({ live, incoming: [challenge] }: ClashState): CityEvent {
  const open = (text: string) => ({ text, press: () => showScreen('clash') });
  if (live) {
    const { us, them, left } = live;
    const attacks = left ? ` · you have ${left} attack${left > 1 ? 's' : ''} left` : '';
    return {
      icon: '⚔️',
      title: `Clan Clash: [${us.tag}] against [${them.tag}]`,
      line: () => `${pts(us.pts)} to ${pts(them.pts)} · ends in ${timeUntil(live.ends_at)}${attacks}`,
      go: open('Fight'),
    };
  }
  if (challenge)
    return {
      icon: '⚔️',
      title: `[${challenge.tag}] challenged your clan`,
      line: () => 'A leader or officer can accept',
      go: open('Open'),
    };
  return {
    icon: '⚔️',
    title: 'Clan Clash',
    line: () => `Clan against clan for ${clashRules.hours} hours`,
    go: open('Open'),
  };
}
