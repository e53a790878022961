import { SKY, UPRIGHT, WEATHER } from '../frame/layers.ts';
import { CUR } from '../light/light.ts';
import { clouds7 } from './clouds.ts';
import { drawHaze, drawLowSun } from './haze.ts';
import { drawLightning } from './lightning.ts';
import { drawRain } from './rain.ts';
import { drawBand } from './sky-band.ts';
import { drawSnow } from './snow.ts';

export function install() {
  UPRIGHT.haze.after('low sun', drawLowSun);
  UPRIGHT.haze.after('haze', drawHaze);
  SKY.skyLayer.after('sky', (surface, view) => {
    drawBand(surface, view);
    clouds7(surface, view);
  });
  WEATHER.weatherLayer.after('weather', (surface, view) => {
    const { w } = CUR;
    if (w === 'snow') drawSnow(surface, view);
    if (w === 'storm') drawLightning(surface, view);
    if (w === 'rain' || w === 'storm') drawRain(surface, view, w === 'storm');
  });
}
