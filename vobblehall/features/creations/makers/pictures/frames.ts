import type { Surface } from '../../../../map/shapes/paint.ts';
import { type Frame, SIDE } from './scene.ts';

const FRAME_WIDTH = 18;

const FRAMES: Record<Frame, (surface: Surface) => void> = {
  none() {},
  gold(surface) {
    const metal = surface.createLinearGradient(0, 0, SIDE, SIDE);
    for (const [at, colour] of [
      [0, '#ffe9a3'],
      [0.2, '#d4a72c'],
      [0.42, '#fff0b8'],
      [0.6, '#b98a1c'],
      [0.8, '#f2cd5c'],
      [1, '#9a7014'],
    ] as const)
      metal.addColorStop(at, colour);
    strip(surface, metal);
    bevel(surface, '#fff6d2', '#8a6a1a');
  },
  white(surface) {
    strip(surface, '#fbfaf6');
    bevel(surface, '#ffffff', '#c9c2b6');
  },
  neon(surface) {
    surface.save();
    Object.assign(surface, {
      shadowColor: '#ff2bd6',
      shadowBlur: 24,
      strokeStyle: '#ff2bd6',
      lineWidth: FRAME_WIDTH,
    });
    surface.strokeRect(FRAME_WIDTH / 2, FRAME_WIDTH / 2, SIDE - FRAME_WIDTH, SIDE - FRAME_WIDTH);
    surface.shadowBlur = 0;
    surface.strokeStyle = '#ffd3f6';
    surface.lineWidth = 5;
    surface.strokeRect(FRAME_WIDTH / 2, FRAME_WIDTH / 2, SIDE - FRAME_WIDTH, SIDE - FRAME_WIDTH);
    surface.restore();
  },
};

export function drawFrame(surface: Surface, frame: Frame) {
  FRAMES[frame](surface);
}

function strip(surface: Surface, colour: string | CanvasGradient) {
  surface.save();
  Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.6)', shadowBlur: 12, shadowOffsetY: 3 });
  surface.strokeStyle = colour;
  surface.lineWidth = FRAME_WIDTH;
  surface.strokeRect(FRAME_WIDTH / 2, FRAME_WIDTH / 2, SIDE - FRAME_WIDTH, SIDE - FRAME_WIDTH);
  surface.restore();
}

function bevel(surface: Surface, light: string, shade: string) {
  surface.lineWidth = 2;
  surface.strokeStyle = light;
  surface.strokeRect(2, 2, SIDE - 4, SIDE - 4);
  surface.lineWidth = 3;
  surface.strokeStyle = shade;
  surface.strokeRect(
    FRAME_WIDTH - 1.5,
    FRAME_WIDTH - 1.5,
    SIDE - 2 * FRAME_WIDTH + 3,
    SIDE - 2 * FRAME_WIDTH + 3,
  );
}
