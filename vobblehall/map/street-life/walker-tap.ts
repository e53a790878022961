import { sfx } from '../../core/sounds.ts';
import { isHidden } from '../buildings/occlusion.ts';
import { isPlacing } from '../controls/picking.ts';
import { mapTap } from '../controls/tap.ts';
import { signAt } from '../labels/signs.ts';
import { v5ShowProfile } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { GP } from '../view/projection.ts';
import { type Pedestrian, wPos } from './walking.ts';

/** A tap on a player who is out for a walk opens their profile. */
export function install() {
  mapTap.wrap('players', (tap) => (px, py) => {
    const walker = ZEZO.world ? undefined : whoIsAt(ZEZO.walkers ?? [], px, py);
    if (!walker) return tap(px, py);
    sfx('click');
    v5ShowProfile(walker.who);
  });
}

/**
 * Who of some people is meant by a point of the canvas. From far away nobody can be made out, nor below a sign, and whoever
 * places something means the ground.
 */
export function whoIsAt<Person extends Pedestrian>(people: readonly Person[], px: number, py: number) {
  const { cam, zoom } = ZEZO;
  if (!cam || zoom < 0.5 || isPlacing(px, py) || signAt(px, py)) return;
  let nearest = Number.POSITIVE_INFINITY;
  let found: Person | undefined;
  for (const person of people) {
    const [x, y] = GP(...wPos(person));
    const across = Math.abs(px - cam.x - x * zoom);
    const down = Math.abs(py - cam.y - (y - 8) * zoom);
    const away = Math.hypot(across, down);
    // Not a pixel more: whoever walks in front of a plot must not take the taps on its middle.
    const isHit = across < Math.max(7, 5 * zoom) && down < Math.max(9, 7 * zoom);
    if (!isHit || away >= nearest || isHidden(...wPos(person))) continue;
    nearest = away;
    found = person;
  }
  return found;
}
