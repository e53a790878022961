import { Model } from '../../../../art/kit/model.ts';
import { vxNew } from '../../../../records/creations/voxels.ts';
import { workBlocks } from '../drawing/works.ts';
import { buildBlocks } from './blocks.ts';
import { buildFloor } from './floors.ts';
import { RECIPES } from './recipes.ts';
import { type Shape, shapeOf } from './shape.ts';
import { buildWild } from './surroundings.ts';
import { buildPost, buildRailing, buildWall } from './walls.ts';

interface Piece {
  solid: Shape | undefined;
  glass: Shape | undefined;
}

const pieces = new Map<string, Piece>();

/**
 * Returns the triangles of a piece, such as "sofa", "floor f_wood 1", "wall door 1 0 0" or "post". Caches them by name.
 */
export function loadPiece(name: string): Piece {
  const cached = pieces.get(name);
  if (cached) return cached;
  const model = new Model(RECIPES.get(name)?.path ?? name, 1, true);
  build(model, name);
  const piece = { solid: shapeOf(model), glass: shapeOf(model, true) };
  pieces.set(name, piece);
  return piece;
}

export function isMade(name: string) {
  return pieces.has(name);
}

function build(model: Model, name: string) {
  const recipe = RECIPES.get(name);
  if (recipe) return recipe.build(model);
  const [kind, code = '', ...flags] = name.split(' ');
  const [first, second, third] = flags.map((flag) => flag === '1');
  if (kind === 'floor') buildFloor(model, code, Boolean(first));
  else if (kind === 'wall')
    buildWall(model, {
      opening: code,
      isFrontOutside: Boolean(first),
      isBackOutside: Boolean(second),
      isUpper: Boolean(third),
    });
  else if (kind === 'post') buildPost(model);
  else if (kind === 'railing') buildRailing(model);
  else if (kind === 'work') buildBlocks(model, workBlocks(code) ?? vxNew(0, 0, 0));
  else buildWild(model, name);
}
