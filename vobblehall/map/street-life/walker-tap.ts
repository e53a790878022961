import { sfx } from '../../core/sounds.ts';
import { isHidden } from '../buildings/occlusion.ts';
import { isPlacing } from '../controls/picking.ts';
import { mapTap } from '../controls/tap.ts';
import { labelAt } from '../labels/labels.ts';
import { v5ShowProfile } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { GP } from '../view/projection.ts';
import { type Pedestrian, wPos } from './walking.ts';

export function install() {
  mapTap.wrap('players', (tap) => (px, py) => {
    const walker = ZEZO.world ? undefined : personAt(ZEZO.walkers ?? [], px, py);
    if (!walker) return tap(px, py);
    sfx('click');
    v5ShowProfile(walker.who);
  });
}

/** The person whom a tap hits. Ignores people who are too small or behind a label, and taps that place something. */
export function personAt<Person extends Pedestrian>(people: readonly Person[], px: number, py: number) {
  const { cam, zoom } = ZEZO;
  if (!cam || zoom < 0.5 || isPlacing(px, py) || labelAt(px, py)) return;
  let nearest = Number.POSITIVE_INFINITY;
  let found: Person | undefined;
  for (const person of people) {
    const [x, y] = GP(...wPos(person));
    const across = Math.abs(px - cam.x - x * zoom);
    const down = Math.abs(py - cam.y - (y - 8) * zoom);
    const away = Math.hypot(across, down);
    // Kept small, so that people in front of a plot don't take the taps on its middle.
    const isHit = across < Math.max(7, 5 * zoom) && down < Math.max(9, 7 * zoom);
    if (!isHit || away >= nearest || isHidden(...wPos(person))) continue;
    nearest = away;
    found = person;
  }
  return found;
}
