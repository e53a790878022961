import type { Surface } from '../../../map/shapes/paint.ts';

/** Returns the game's font for a canvas. `heavy` is its weight and size, such as "800 28px". */
export function fontOf(heavy: string) {
  return `${heavy} "DM Sans", system-ui, sans-serif`;
}

/** Resolves when the font is loaded. Until then, canvases use a wider one. */
export const fontLoaded = () => document.fonts.load(fontOf('800 28px')).catch(() => []);

const MAX_NAME_LENGTH = 24;

export function writeName(surface: Surface, name: string) {
  surface.save();
  surface.scale(surface.canvas.width / 512, surface.canvas.width / 512);
  const band = surface.createLinearGradient(0, 0, 0, 84);
  band.addColorStop(0, 'rgb(20 6 18 / 0.62)');
  band.addColorStop(0.55, 'rgb(20 6 18 / 0.34)');
  band.addColorStop(1, 'rgb(20 6 18 / 0)');
  surface.fillStyle = band;
  surface.fillRect(0, 0, 512, 84);
  surface.font = fontOf('900 28px');
  surface.textBaseline = 'alphabetic';
  Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.6)', shadowBlur: 6 });
  surface.fillStyle = '#fff';
  surface.fillText([...name].slice(0, MAX_NAME_LENGTH).join(''), 20, 40, 472);
  surface.restore();
}
