/*
 * Builds the prize wheel from the segments in the records and turns it to a given slot. All
 * segments get the same angle, so the picture says nothing about the odds, which `chancesOf` lists
 * separately. The order of the segments defines the slot numbers and must stay the same for
 * labels, colours and the final angle.
 */
import '../../../../page/look/leisure/arcade.css';
import { type Segment, wheel } from '../../../../records/leisure/arcade.ts';
import { sfx } from '../../../core/sounds.ts';
import { coins } from '../../../panel/coins.ts';
import { folded } from '../../../panel/folded.ts';
import { kv } from '../../../panel/label-row.ts';
import { el } from '../../../shared/elements.ts';

/**
 * Needs one colour for each segment, as the gradient is built from this list.
 */
const COLOURS = ['#e84142', '#f59e0b', '#3b82f6', '#8b5cf6', '#10b981', '#ec4899', '#ef4444', '#eab308'];
const SLOT_ANGLE = 360 / wheel.length;
const TURNS = 6;
const SPIN_MS = 5200;
const BULBS = 24;

export function makeWheel() {
  const frame = el('div', 'cwheel');
  const disc = el('div');
  // A stop that begins at 0 is moved up to the end of the previous one, which gives hard edges.
  // With eight segments the second colour, `0 90deg`, covers 45° to 90°.
  const stops = COLOURS.map((colour, index) => `${colour} 0 ${(index + 1) * SLOT_ANGLE}deg`);
  // Begins half a segment early, so that the first one is centred on 0° like its label.
  disc.style.background = `conic-gradient(from ${-SLOT_ANGLE / 2}deg, ${stops.join(', ')})`;
  for (const [index, segment] of wheel.entries()) {
    const label = labelOf(segment);
    label.style.rotate = `${index * SLOT_ANGLE}deg`;
    disc.append(label);
  }
  for (let bulb = 0; bulb < BULBS; bulb++) {
    const light = el('i');
    light.style.rotate = `${(bulb * 360) / BULBS}deg`;
    frame.append(light);
  }
  const pointer = el('u');
  frame.append(disc, el('em', null, '🐂'), pointer);
  return { frame, spin: (slot: number) => spin(frame, disc, pointer, slot) };
}

function labelOf({ coins: amount, item, n }: Segment) {
  if (amount) return el('span', null, coins(amount));
  const label = el('span', null, `⟦${item}⟧`);
  label.append(el('b', null, `×${n}`));
  return label;
}

/** Lists the chances, as segments of the same size aren't equally likely. */
export function chancesOf(card: HTMLElement) {
  folded(card, 'chances of the wheel', 'What are the chances?', (part) => {
    // Sorts a copy, because sorting `wheel` itself would renumber the slots.
    for (const segment of [...wheel].sort((one, other) => other.chance - one.chance))
      kv(part, labelOf(segment).textContent ?? '', `${segment.chance} %`);
  });
}

/** Spins the wheel to a segment. Segments are numbered from 1. */
async function spin(frame: HTMLElement, disc: HTMLElement, pointer: HTMLElement, slot: number) {
  // Turns back by the slot's own angle after six full turns. With eight segments slot 3 sits at
  // 90°, so the disc stops at 2160 - 90 = 2070°.
  const target = 360 * TURNS - (slot - 1) * SLOT_ANGLE;
  frame.classList.add('turns');
  const turning = disc.animate(
    { rotate: ['0deg', `${target}deg`] },
    { duration: SPIN_MS, easing: 'cubic-bezier(0.16, 0.72, 0.16, 1)', fill: 'forwards' },
  );
  let segment = 0;
  const tick = () => {
    const part = turning.effect?.getComputedTiming().progress ?? 1;
    // The added half makes the count change when an edge passes the pointer, not a centre. The
    // progress includes the easing, so the clicks slow down with the disc.
    const now = Math.floor((part * target) / SLOT_ANGLE + 0.5);
    if (now !== segment) {
      segment = now;
      sfx('click');
      pointer.animate({ rotate: ['-16deg', '0deg'] }, { duration: 130, easing: 'ease-out' });
    }
    // Ends the loop when the turn is over or the wheel has left the page.
    if (turning.playState === 'running' && disc.isConnected) requestAnimationFrame(tick);
  };
  tick();
  await turning.finished;
  frame.classList.remove('turns');
}
