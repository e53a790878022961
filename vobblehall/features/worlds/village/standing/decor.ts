import { vDecoSlots, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { GardenDecor } from '../../../../../records/worlds/village/village.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { litc } from '../../../../map/light/colours.ts';
import { bar, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { retryPicture } from '../../../../shared/retry-picture.ts';
import { objectAt } from '../places.ts';
import { VIL, villageChanged } from '../state.ts';

const SIDE = 26;

export function decorThings(): StaticObject[] {
  return (VIL.d ?? []).flatMap(({ id, deco }) => {
    const lot = vLot(id);
    const spots = lot ? vDecoSlots(lot) : [];
    return deco.flatMap((one) => {
      const cell = spots[one.s - 1];
      const draw = (surface: Surface, x: number, y: number) => drawDecor(surface, one, x, y);
      return cell
        ? [objectAt(cell, draw, { nearer: 0.3, wide: SIDE / 2, tall: SIDE + 4, answers: true })]
        : [];
    });
  });
}

function drawDecor(surface: Surface, { thumb }: GardenDecor, x: number, y: number) {
  spot(surface, 'rgba(10,30,5,.25)', x, y, 9, 4);
  const picture = litPicture(thumb);
  if (picture) surface.drawImage(picture, x - SIDE / 2, y - SIDE + 2, SIDE, SIDE);
  else bar(surface, litc([138, 95, 56], 1), x - 6, y - 12, 12, 12);
}

const pictures = new Map<string, HTMLImageElement>();

/** Returns a picture tinted for the time of day, or undefined until it is loaded. */
function litPicture(address: string) {
  const picture = pictures.get(address);
  if (!picture) {
    const requested = new Image();
    retryPicture(requested);
    requested.onload = () => villageChanged();
    requested.src = address;
    pictures.set(address, requested);
  }
  if (!picture?.naturalWidth) return;
  const copy = document.createElement('canvas');
  copy.width = picture.naturalWidth;
  copy.height = picture.naturalHeight;
  const surface = copy.getContext('2d');
  if (!surface) return;
  surface.drawImage(picture, 0, 0);
  surface.globalCompositeOperation = 'multiply';
  surface.fillStyle = litc([255, 255, 255], 1);
  surface.fillRect(0, 0, copy.width, copy.height);
  // Removes the tint from transparent parts.
  surface.globalCompositeOperation = 'destination-in';
  surface.drawImage(picture, 0, 0);
  return copy;
}
