/** A picture that is kept of some rectangle of the world, which x, y, w and h give in world pixels. */
export interface WorldPicture {
  readonly picture: HTMLCanvasElement;
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  /** The same at half the size, for a view from further away. */
  smaller?: WorldPicture;
}

/** An empty picture of `sharpness` pixels for each world pixel, and the surface to draw the world on it. */
export function worldPicture(x: number, y: number, w: number, h: number, sharpness: number) {
  const picture = document.createElement('canvas');
  picture.width = Math.ceil(w * sharpness);
  picture.height = Math.ceil(h * sharpness);
  const surface = picture.getContext('2d') as CanvasRenderingContext2D;
  surface.setTransform(sharpness, 0, 0, sharpness, -x * sharpness, -y * sharpness);
  const kept: WorldPicture = { picture, x, y, w: picture.width / sharpness, h: picture.height / sharpness };
  return { kept, surface };
}
