import type { Point, Surface } from '../../../../map/shapes/paint.ts';

export function drawStreet(surface: Surface) {
  const sky = surface.createLinearGradient(0, 0, 0, 512);
  sky.addColorStop(0, '#3b6f9f');
  sky.addColorStop(0.55, '#8fc4e4');
  sky.addColorStop(1, '#e8efe2');
  surface.fillStyle = sky;
  surface.fillRect(0, 0, 512, 512);
  for (const [x, y, size] of [
    [70, 74, 1],
    [420, 48, 0.8],
    [330, 120, 0.6],
  ] as const)
    drawCloud(surface, [x, y], size);
  for (const [far, colours] of [
    [0, ['#5f9c4f', '#33683c']],
    [1, ['#79b950', '#3f7f3d']],
  ] as const) {
    for (let index = 0; index < 11; index++) {
      const [x, y] = [index * 54 - 16 + 22 * far, 476 + 26 * far + 7 * Math.sin(index * 2.3 + far)];
      const leaves = surface.createRadialGradient(x - 14, y - 18, 4, x, y, 48);
      leaves.addColorStop(0, colours[0]);
      leaves.addColorStop(1, colours[1]);
      surface.fillStyle = leaves;
      surface.beginPath();
      surface.arc(x, y, 44, 0, 2 * Math.PI);
      surface.fill();
    }
  }
}

function drawCloud(surface: Surface, [x, y]: Point, size: number) {
  for (const [across, down, radius] of [
    [-34, 6, 26],
    [0, -6, 36],
    [36, 6, 28],
  ] as const) {
    const [left, top, far] = [x + size * across, y + size * down, size * radius];
    const white = surface.createRadialGradient(left, top, 0, left, top, far);
    white.addColorStop(0, 'rgb(255 255 255 / 0.75)');
    white.addColorStop(0.6, 'rgb(255 255 255 / 0.4)');
    white.addColorStop(1, 'rgb(255 255 255 / 0)');
    surface.fillStyle = white;
    surface.fillRect(left - far, top - far, 2 * far, 2 * far);
  }
}

export function drawNightWall(surface: Surface, light: string) {
  surface.fillStyle = '#120a14';
  surface.fillRect(0, 0, 512, 512);
  for (let row = 0; row < 20; row++) {
    for (let column = -1; column < 9; column++) {
      const tone = 20 + ((row * 7 + column * 13) % 5) * 3;
      surface.fillStyle = `rgb(${tone + 16} ${tone} ${tone + 12})`;
      surface.fillRect(column * 62 + (row % 2) * 31 + 2, row * 26 + 2, 58, 22);
    }
  }
  surface.save();
  const glow = surface.createRadialGradient(256, 256, 60, 256, 256, 330);
  glow.addColorStop(0, light);
  glow.addColorStop(1, '#000');
  surface.globalCompositeOperation = 'screen';
  surface.globalAlpha = 0.4;
  surface.fillStyle = glow;
  surface.fillRect(0, 0, 512, 512);
  surface.restore();
}
