/*
 * Waits for the food data, harvests one bed, and lets the gain rise above its plot with a sound.
 * If there is no gain to show, it stops before the sound and the update.
 */
import type { PlantedBed, VillageHome } from '../../../../../records/worlds/village/village.ts';
import { sfx } from '../../../../core/sounds.ts';
import type { Plot } from '../../../../map/state.ts';
import { cv, onCanvas } from '../../../../map/view/camera.ts';
import { updateFilled } from '../../../../panel/fresh-places.ts';
import { riseAt } from '../../../../panel/rise.ts';
import { gainOf, loadFood } from '../../../leisure/food.ts';
import { harvest } from './gardening.ts';

/** Harvests a bed on the map, and shows the gain above it. */
export async function harvestOnMap(home: VillageHome, bed: PlantedBed, plot: Plot) {
  // Has to come first, as `harvest` counts a crop that is missing from the catalogue as 0.
  await loadFood();
  const text = gainOf(harvest(home, bed));
  if (!text) return;
  sfx('cash');
  // The plot's position is relative to the canvas, so the canvas corner is added: a left edge at
  // 100 and a plot at 40 give 140. Without either, only the rising text is skipped.
  const map = cv()?.getBoundingClientRect();
  const at = onCanvas(plot.x, plot.y);
  if (map && at) riseAt(map.left + at.x, map.top + at.y, text);
  updateFilled();
}
