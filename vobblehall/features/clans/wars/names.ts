/** The labels of the districts, with their owner or name. */
import type { WarDistrict } from '../../../../records/clans/wars.ts';
import { zezoT } from '../../../core/language/language.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { cornerAt, type Layout } from './layout.ts';
import { clanCol, isLocked, ownerOf } from './state.ts';

/** World pixels above the middle of the district. */
const HEIGHT = 62;
/** The minimum height of a touch target. */
const MIN_TOUCH_HEIGHT = 32;

/** Draws the labels, and stores their bounds for taps. The surface has to be scaled to CSS pixels. */
export function drawNames(surface: Surface, lay: Layout, districts: WarDistrict[]) {
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  const size = Math.max(9, Math.round(13 * Math.min(1.25, 1.6 * lay.z)));
  const sorted = [...districts].sort((one, other) => one.gx + one.gy - other.gx - other.gy);
  lay.names = sorted.map((district) => {
    const [x, y] = cornerAt(4 * district.gx + 2.5, 4 * district.gy + 2.5);
    return drawName(surface, district, lay.ox + x * lay.z, lay.oy + (y - HEIGHT) * lay.z, size);
  });
}

function drawName(surface: Surface, district: WarDistrict, x: number, y: number, size: number) {
  const owner = ownerOf(district);
  const [leader] = district.clans;
  const text = `${district.center ? '★ ' : ''}${owner?.tag ?? zezoT(district.name)}`;
  surface.font = owner ? `800 ${size}px "DM Sans"` : `700 ${Math.max(8, size - 2)}px "DM Sans"`;
  const width = surface.measureText(text).width + 14;
  const height = size + 8;
  surface.globalAlpha = owner ? 1 : 0.75;
  surface.beginPath();
  surface.roundRect(x - width / 2, y - height / 2, width, height, height / 2);
  surface.fillStyle = leader ? clanCol(leader.id, 34, 0.92) : 'rgba(28,16,26,.78)';
  surface.fill();
  surface.lineWidth = 1.5;
  surface.strokeStyle = leader ? clanCol(leader.id, 64, 0.9) : 'rgba(255,255,255,.35)';
  surface.stroke();
  surface.fillStyle = '#fff';
  surface.fillText(text, x, y + 0.5);
  surface.globalAlpha = 1;
  if (isLocked(district)) {
    surface.font = `${size + 2}px "DM Sans"`;
    surface.fillText('🔒', x, y + height / 2 + size / 2 + 3);
  }
  const reach = Math.max(height, MIN_TOUCH_HEIGHT);
  return { id: district.id, left: x - width / 2, top: y - reach / 2, width, height: reach };
}
