import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid, tubeShape } from '../showroom/solid.ts';
import { drawGlass } from './glass.ts';
import { painted } from './patterns.ts';

export function drawBoat(surface: Surface, ride: Omit<Ride, 'bg'>) {
  solid(surface, tubeShape([-46, -120], [-46, -160], [-46, -196], [7, 5]), '#d9dde3', { round: 3 });
  solid(surface, softShape(3, [-50, -194], [-50, -162], [-104, -172]), ride.c2, { round: 6, gloss: 0.4 });
  solid(surface, boxShape([-80, -122], [170, 66], [16, 34, 6, 6]), '#f7f4ee', { round: 14, gloss: 0.3 });
  solid(surface, boxShape([-92, -130], [176, 14], 7), ride.c1, { round: 5, gloss: 0.5 });
  drawGlass(surface, boxShape([-62, -108], [134, 30], [8, 20, 8, 8]), [-62, -108], [134, 30]);
  const hull = softShape(12, [-212, -62], [236, -66], [150, 24], [-188, 24]);
  solid(surface, hull, painted(ride, [-210, -60], [440, 80]), { round: 18, gloss: 0.5 });
  solid(surface, tubeShape([-206, -60], [10, -54], [228, -64], [11, 9]), '#c98a4b', { round: 5, gloss: 0.5 });
  for (const x of [-130, -80, -30]) {
    solid(surface, ovalShape([x, -26], [12, 12]), '#e9edf2', { round: 4, gloss: 0.5 });
    solid(surface, ovalShape([x, -26], [8, 8]), '#2c4468', { round: 4, gloss: 0.7 });
  }
  surface.strokeStyle = '#e9edf2';
  surface.lineWidth = 4;
  surface.lineJoin = 'round';
  surface.beginPath();
  surface.moveTo(110, -62);
  surface.lineTo(112, -92);
  surface.quadraticCurveTo(170, -90, 204, -84);
  surface.lineTo(206, -64);
  surface.stroke();
}

export function drawSea(surface: Surface) {
  const sea = surface.createLinearGradient(0, 0, 0, 150);
  sea.addColorStop(0, 'rgb(120 205 255 / 0.72)');
  sea.addColorStop(0.25, 'rgb(48 140 225 / 0.8)');
  sea.addColorStop(1, 'rgb(16 66 150 / 0.86)');
  surface.fillStyle = sea;
  surface.beginPath();
  surface.moveTo(-600, 300);
  for (let x = -600; x <= 600; x += 6) surface.lineTo(x, 6 + 3.5 * Math.sin(x / 19));
  surface.lineTo(600, 300);
  surface.fill();
  surface.lineCap = 'round';
  for (let row = 0; row < 8; row++) {
    surface.strokeStyle = `rgb(255 255 255 / ${0.55 - 0.05 * row})`;
    surface.lineWidth = 3 + 0.4 * row;
    for (let wave = -4; wave <= 4; wave++) {
      const x = wave * 84 + ((row * 53) % 84) - 40;
      const y = 14 + row * row * 2.1 + 7 * row;
      surface.beginPath();
      surface.moveTo(x, y);
      surface.quadraticCurveTo(x + 12 + row, y - 5, x + 24 + 2 * row, y);
      surface.stroke();
    }
  }
}
