/** The functions that things are built with: shapes in one model, and a random generator. */
import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import { shapesIn } from './shapes.ts';
import { surfacesOf } from './surfaces.ts';

export type VoxelKit = ReturnType<typeof vxKit>;

interface Options {
  scale?: number;
  /** 0 is the standard version of a wish. Others are variations. */
  variant?: number;
  asks?: (option: string) => boolean;
}

export function vxKit(V: VoxelModel, R: () => number, { scale = 1, variant = 0, asks }: Options = {}) {
  const shapes = shapesIn(V, scale);
  let choices = 0;

  /** Draws something on the left, and mirrored on the right. */
  function both(draw: (side: (x: number) => number) => void) {
    draw((x) => x);
    draw((x) => shapes.X - x);
  }

  /**
   * Chooses how a thing looks: the option that the wish asks for, or else the first one in version 0. The first choice
   * for a thing differs between consecutive versions.
   */
  function vary<Option>(...options: [Option, ...Option[]]): Option {
    const isFirst = choices++ === 0;
    const chosen = isFirst ? variant % options.length : variant && Math.floor(R() * options.length);
    const requested = options.find((option) => typeof option === 'string' && asks?.(option));
    return requested ?? options[chosen] ?? options[0];
  }

  return { ...shapes, ...surfacesOf(shapes), R, both, vary };
}
