/** What builders draw with: shapes for one model, and one stream of chance. */
import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import { shapesIn } from './shapes.ts';
import { surfacesOf } from './surfaces.ts';

export type VoxelKit = ReturnType<typeof vxKit>;

interface Options {
  scale?: number;
  /** The first version of a wish is the one that was thought out; the others vary it. */
  variant?: number;
  /** Whether the wish asks for something by name. */
  asks?: (option: string) => boolean;
}

export function vxKit(V: VoxelModel, R: () => number, { scale = 1, variant = 0, asks }: Options = {}) {
  const shapes = shapesIn(V, scale);
  let choices = 0;

  /** Draws something on the left and again on the right. */
  function both(draw: (side: (x: number) => number) => void) {
    draw((x) => x);
    draw((x) => shapes.X - x);
  }

  /**
   * One of the ways in which a thing can look: what the wish asks for, else the first in the first version. A thing's
   * first choice differs from each version to the next.
   */
  function vary<Option>(...options: [Option, ...Option[]]): Option {
    const isFirst = choices++ === 0;
    const chosen = isFirst ? variant % options.length : variant && Math.floor(R() * options.length);
    const asked = options.find((option) => typeof option === 'string' && asks?.(option));
    return asked ?? options[chosen] ?? options[0];
  }

  return { ...shapes, ...surfacesOf(shapes), R, both, vary };
}
