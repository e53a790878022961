import { type ArcadeMe, slotStakes } from '../../../../records/leisure/arcade.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { askToJoin } from '../../land/join.ts';
import { faceOf } from './faces.ts';
import { golfCard } from './golf-screen.ts';
import { raceCard } from './race-screen.ts';
import { playSlots } from './slots.ts';
import { withToday } from './today.ts';
import { chancesOf, makeWheel } from './wheel.ts';
import { spinWheel } from './wheel-window.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🎰 Divo Arcade', 'A free daily wheel and the Lucky Divo slots');
  if (!verified()) return askToJoin(body, 'The wheel is free once a day. Sign in to spin it.');
  const rule = `Only city coins, never real money. Coins have no money value. Max ${slotStakes.aDay} spins a day.`;
  body.append(el('p', 'cnote', rule));
  withToday(body, 'arcade', fill);
}

function fill(place: HTMLElement, today: ArcadeMe) {
  place.append(wheelCard(today), slotCard(today), raceCard(today), golfCard(today));
}

function wheelCard({ wheel: isSpun }: ArcadeMe) {
  const card = neonCard(
    '🎡 Daily Lucky Wheel (free)',
    isSpun ? `Come back ${nextTime()}` : 'Up to 15,000 ¢, once a day',
    makeWheel().frame,
  );
  v3Btn(card, isSpun ? '✓ Spun today' : 'Spin for free', () => spinWheel()).disabled = isSpun;
  chancesOf(card);
  return card;
}

function slotCard({ spins }: ArcadeMe) {
  const left = slotStakes.aDay - spins;
  const line = `Three bulls pay ×50 · ${counted(left, 'spin')} left today`;
  const card = neonCard('🎰 Lucky Divo slots', line, faceOf('seven'), faceOf('bull'), faceOf('gem'));
  const play = v3Btn(card, 'Play', playSlots, 'ghost');
  play.dataset.meant = 'Play now';
  play.disabled = left <= 0;
  return card;
}

function neonCard(title: string, line: string, ...sights: HTMLElement[]) {
  const card = el('section', 'cspot');
  const window = el('div', 'neon cfaces');
  window.append(...sights);
  const words = el('div');
  words.append(el('b', null, title), el('small', null, line));
  card.append(window, words);
  return card;
}
