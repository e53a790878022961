/*
 * Puts headgear and neckwear on a figure when the text of the wish mentions them. A crown is
 * tested before a hat and a scarf before a bow, so at most one of each pair is drawn. Builders
 * pass the measures of the head, and without a neck height the second pair is skipped.
 */
import type { VoxelDescription } from '../description.ts';
import type { VoxelKit } from '../kit.ts';
import { BLACK, GOLD } from '../tones.ts';
import { mentions } from '../words.ts';

/** The top and the width of a head, and the height of the neck if there is one. */
interface Wearer {
  x?: number;
  y: number;
  top: number;
  wide: number;
  neck?: number;
  /**
   * Turns off the bow named in the text; a scarf is still drawn.
   */
  hasBow?: boolean;
}

export function wear(
  kit: VoxelKit,
  { t, parts }: VoxelDescription,
  { x = 10, y, top, wide, neck, hasBow }: Wearer,
) {
  const { pi, box, cyl, sph, both } = kit;
  if (mentions(t, 'crown')) {
    const { crown = GOLD } = parts;
    const band = pi(crown, crown === GOLD ? 'gold' : 'metal');
    cyl(x, y, top, top + 2, wide * 0.8, band);
    for (let point = 0; point < 6; point++) {
      const angle = ((point + 0.5) / 6) * 2 * Math.PI;
      // With a width of 4 the points are centred 2.6 from the middle, inside the band's radius of
      // 3.2.
      const [dx, dy] = [Math.cos(angle) * (wide * 0.8 - 0.6), Math.sin(angle) * (wide * 0.8 - 0.6)];
      box(x + dx - 0.5, y + dy - 0.5, top + 2, x + dx + 0.5, y + dy + 0.5, top + 3.5, band);
    }
  } else if (mentions(t, 'hat')) {
    const felt = pi(parts.hat ?? '#e84142');
    cyl(x, y, top, top + 1, wide * 1.25, felt);
    // The ribbon is black, or red on a black hat, so that it stands out.
    cyl(x, y, top + 1, top + 2, wide * 0.8, pi(parts.hat === BLACK ? '#e84142' : BLACK));
    cyl(x, y, top + 2, top + 4, wide * 0.8, felt);
  }
  if (!neck) return;
  if (mentions(t, 'scarf')) {
    const wool = pi(parts.scarf ?? '#e84142');
    cyl(x, y, neck - 1, neck + 1, wide + 1, wool);
    box(x + 1, y + wide, neck - 5, x + 3.4, y + wide + 1.6, neck + 0.6, wool);
  } else if (!hasBow && mentions(t, 'bow')) {
    const silk = pi(parts.bow ?? '#e84142');
    both((side) => sph(side(x - 2), y + wide + 0.6, neck, 1.8, silk, 1, 1.6));
    sph(x, y + wide + 1, neck, 1, silk);
  }
}
