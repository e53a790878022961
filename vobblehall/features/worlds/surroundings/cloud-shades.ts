import { drawCloudShadows } from '../../../map/frame/cloud-shadows.ts';
import { TH } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';

/** Draws the shadows of the city's clouds on another map, which lies `first` plots further down. */
export function shadeByClouds(surface: Surface, view: View, first: number) {
  const down = first * TH;
  surface.save();
  surface.translate(0, down);
  drawCloudShadows(surface, { ...view, top: view.top - down, bottom: view.bottom - down });
  surface.restore();
}
