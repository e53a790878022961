import { showTaps } from './taps.ts';

/** Layers above the map that only consist of styles, in `look/air.css`. */
const AIR = ['cfx-neon', 'cfx-mist', 'cfx-light', 'cfx-grain', 'cfx-vg'];
const CHECK_INTERVAL_MS = 1500;

const canvas = document.getElementById('ccv');
const city = globalThis.__zezoApi;
if (canvas && city) {
  const air = document.createElement('div');
  air.className = 'cfx';
  air.ariaHidden = 'true';
  for (const names of AIR) air.appendChild(document.createElement('i')).className = names;
  canvas.after(air);
  const follow = () => {
    const { world, lq } = city.zezo();
    const { night } = city.env();
    const { classList } = document.documentElement;
    classList.toggle('fxlite', lq || classList.contains('eco'));
    Object.assign(air.dataset, { w: world, night: Number(night > 0.5) });
  };
  follow();
  setInterval(follow, CHECK_INTERVAL_MS);
  showTaps(canvas);
}
