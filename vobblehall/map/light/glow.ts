const glows = new Map<string, HTMLCanvasElement>();

/** A soft round glow, 64 pixels wide. */
export function glowImg(red: number, green: number, blue: number) {
  const colour = `${red},${green},${blue}`;
  const cached = glows.get(colour);
  if (cached) return cached;
  const picture = document.createElement('canvas');
  picture.width = 64;
  picture.height = 64;
  const surface = picture.getContext('2d') as CanvasRenderingContext2D;
  const light = surface.createRadialGradient(32, 32, 1, 32, 32, 32);
  light.addColorStop(0, `rgb(${colour})`);
  light.addColorStop(1, `rgba(${colour},0)`);
  surface.fillStyle = light;
  surface.fillRect(0, 0, 64, 64);
  glows.set(colour, picture);
  return picture;
}

/** Brightens what is drawn around (x, y). */
export function shine(
  surface: CanvasRenderingContext2D,
  light: CanvasImageSource,
  strength: number,
  x: number,
  y: number,
  width: number,
  height: number,
) {
  const { globalAlpha } = surface;
  surface.globalCompositeOperation = 'lighter';
  surface.globalAlpha = globalAlpha * strength;
  surface.drawImage(light, x - width / 2, y - height / 2, width, height);
  surface.globalCompositeOperation = 'source-over';
  surface.globalAlpha = globalAlpha;
}
