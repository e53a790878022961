import { isClearing } from '../../../../map/buildings/forest.ts';
import { GROUND, HIGHWAY } from '../../../../map/frame/layers.ts';
import { countryside, visibleLand } from '../../../../map/ground/land.ts';
import { betweenFrames } from '../../../../map/pictures/between-frames.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../../map/pictures/ground-key.ts';
import { pictureArrived, SPR } from '../../../../map/pictures/sprites.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { standingUp } from '../../../../map/view/projection.ts';
import { isMoving } from '../../../../map/view/zooming.ts';
import { drawFields } from './fields.ts';
import { isInVillage } from './land.ts';
import { drawSmallPicture, updateSmallPicture } from './small-picture.ts';
import { drawCountry } from './standing.ts';

/** Draws hills, woods, fields and villages around the city, as part of its cached ground. */
export function install() {
  isClearing.wrap('lanes', (inner) => (x, y) => inner(x, y) || isInVillage(x, y));
  countryside.after('fields', (surface) => {
    if (!isRedrawnEachFrame(surface)) drawFields(surface, visiblePart(surface));
  });
  GROUND.v4Highway.after('countryside', (surface) => {
    if (!visibleLand(surface)) return;
    standingUp(surface, () => {
      if (isRedrawnEachFrame(surface)) drawSmallPicture(surface);
      else drawCountry(surface, visiblePart(surface));
    });
  });
  // The sprites of the countryside are on this page.
  pictureArrived.after('countryside', (page) => {
    if (page === SPR.m.get('t_round')?.p) groundChanged();
  });
  HIGHWAY.v4HwSigns.after('countryside', (surface) => {
    if (visibleLand(surface) && !isMoving()) betweenFrames('the countryside', updateSmallPicture);
  });
}

/** During a pan or zoom, the ground is redrawn in every frame. */
function isRedrawnEachFrame({ imageSmoothingQuality }: Surface) {
  return imageSmoothingQuality === 'low';
}

/** The bounds of the canvas, in coordinates of its current transform. */
function visiblePart(surface: Surface): Bounds {
  const back = surface.getTransform().inverse();
  const { width, height } = surface.canvas;
  const [one, other] = [back.transformPoint({ x: 0, y: 0 }), back.transformPoint({ x: width, y: height })];
  return {
    left: Math.min(one.x, other.x),
    top: Math.min(one.y, other.y),
    right: Math.max(one.x, other.x),
    bottom: Math.max(one.y, other.y),
  };
}
