import { SKY, WEATHER, WORLDS } from '../../vobblehall/map/frame/layers.ts';
import type { Weather } from '../../vobblehall/map/light/environment.ts';
import { DAYENV, inLight } from '../../vobblehall/map/light/light.ts';
import * as sky from '../../vobblehall/map/sky/sky.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import type { View } from '../../vobblehall/map/view/view.ts';

const canvas = document.getElementById('ccv') as HTMLCanvasElement;
const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
sky.install();
WORLDS.set(1, { map: () => {}, falling: 'rain' });

/** Draws the sky over a grey city, and returns the brightness below the clouds, from 0 to 255. */
export function brightness(w: Weather, seconds: number, world = 0) {
  ZEZO.world = world;
  const { width, height } = canvas;
  const view = { width, height, seconds, zoom: 1, sharpness: 1, plots: [] as View['plots'] } as View;
  surface.fillStyle = '#808080';
  surface.fillRect(0, 0, width, height);
  inLight({ ...DAYENV, w, cloud: 0.9 }, () => {
    SKY.skyLayer(surface, view);
    WEATHER.weatherLayer(surface, view);
  });
  const { data } = surface.getImageData(0, height / 2, width, height / 2);
  return data.filter((_, index) => index % 4 === 0).reduce((sum, red) => sum + red, 0) / (data.length / 4);
}

Object.assign(window, { brightness });
