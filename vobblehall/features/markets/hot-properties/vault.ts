import { type HotInfo, hotRules } from '../../../../records/markets/hot-properties.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { coins } from '../../../panel/coins.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { everySecond, hotClock } from './round.ts';

const SECONDS_PER_DAY = 86_400;
/** Seconds before the end, from which the clock is red. */
const LAST_MINUTES = 600;

/** A steel door. The ring around it shows the time left. */
const door = `<svg viewBox="0 0 120 120" aria-hidden="true">
  <circle class="ring" cx="60" cy="60" r="55"/>
  <circle class="left" cx="60" cy="60" r="55" pathLength="100" transform="rotate(-90 60 60)"/>
  <circle class="rim" cx="60" cy="60" r="47"/>
  <circle class="plate" cx="60" cy="60" r="39"/>
  <g class="bolts">${[0, 45, 90, 135, 180, 225, 270, 315]
    .map((turn) => `<circle cx="60" cy="17.5" r="2.6" transform="rotate(${turn} 60 60)"/>`)
    .join('')}</g>
  <g class="wheel">
    <path d="M60 33v54M36.6 46.5l46.8 27M83.4 46.5l-46.8 27"/>
    <circle cx="60" cy="60" r="20"/>
    <circle class="hub" cx="60" cy="60" r="8"/>
  </g>
</svg>`;

export function showVault(body: HTMLElement, { round, me, last }: HotInfo) {
  const box = el('section', 'cbox rich cvault');
  const picture = el('div', 'cdoor');
  picture.innerHTML = door;
  const inside = el('div');
  inside.append(
    el('small', null, 'Vault'),
    el('b', 'gold', coins(round.vault)),
    el('small', null, `Key holder wins ${coins(Math.floor(round.vault * hotRules.prize))}`),
  );
  const clock = el('div', 'cclock');
  const time = el('b');
  clock.append(
    el('small', null, 'Round ends in'),
    time,
    el('small', null, `+${counted(hotRules.hours, 'hour')} per sale`),
  );
  const ring = picture.querySelector<SVGElement>('.left');
  everySecond(time, (left) => {
    time.textContent = hotClock(left);
    box.classList.toggle('ends', left < LAST_MINUTES);
    ring?.style.setProperty('stroke-dasharray', `${Math.min(100, (100 * left) / SECONDS_PER_DAY)} 100`);
  });
  box.append(picture, inside, clock, keyHolder(round.key, me.key));
  if (last) box.append(lastWinner(last));
  body.append(box);
}

function keyHolder(key: string, isMine: boolean) {
  const row = el('div', isMine ? 'vkey mine' : 'vkey');
  const name = el('b', null, isMine ? 'You!' : key || 'Nobody yet');
  name.translate = isMine || !key;
  const hint = isMine ? 'Hold on until the clock hits zero' : 'Buy any hot spot to take it';
  const text = el('div');
  text.append(el('small', null, 'Key'), name, el('small', null, hint));
  row.append(el('i', null, '🔑'), text);
  if (key) row.append(avaEl(key));
  return row;
}

function lastWinner({ winner, payout }: NonNullable<HotInfo['last']>) {
  return el('p', null, `Last round: ${winner} won ${coins(payout)} with the key.`);
}
