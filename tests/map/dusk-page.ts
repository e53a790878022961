import { ENV } from '../../vobblehall/map/light/environment.ts';
import { CUR, envUpdate } from '../../vobblehall/map/light/light.ts';
import { drawCached } from '../../vobblehall/map/pictures/cached-sprites.ts';

/** Off-screen, pictures are drawn completely at once. */
const canvas = document.createElement('canvas');
canvas.width = canvas.height = 500;
const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
const HOUSE = { left: -50, top: -100, width: 100, height: 100 };

export const dusk = {
  /** Colours of a house: its left and right wall, and its windows. */
  house(time: (typeof ENV)['time'], zoom: number) {
    ENV.time = time;
    envUpdate();
    surface.setTransform(zoom, 0, 0, zoom, 0, 0);
    drawCached(surface, dusk, HOUSE, 60, 110, (onto, x, y) => {
      onto.fillStyle = CUR.night > 0.5 ? 'rgb(90,90,130)' : 'rgb(220,210,200)';
      onto.fillRect(x - 50, y - 100, 100, 100);
      onto.fillStyle = CUR.night > 0.5 ? 'rgb(255,180,80)' : 'rgb(150,180,210)';
      onto.fillRect(x - 50, y - 40, 100, 30);
    });
    const colour = (x: number, y: number) => [
      ...surface.getImageData(x * zoom, y * zoom, 1, 1).data.slice(0, 3),
    ];
    return {
      left: colour(15, 40),
      right: colour(105, 40),
      windows: [20, 40, 60, 80, 100].map((x) => colour(x, 85)),
    };
  },
};

Object.assign(window, { dusk });
