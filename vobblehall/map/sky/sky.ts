import { SKY, UPRIGHT, WEATHER, WORLDS } from '../frame/layers.ts';
import { CUR } from '../light/light.ts';
import { ZEZO } from '../state.ts';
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
    const falling = WORLDS.get(ZEZO.world)?.falling;
    if (w === 'snow' && falling !== 'rain') drawSnow(surface, view);
    if (w === 'storm' && !falling) drawLightning(surface, view);
    if (w === 'rain' || w === 'storm') drawRain(surface, view, w === 'storm');
  });
}
