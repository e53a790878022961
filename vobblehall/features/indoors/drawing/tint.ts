import { css, type Rgb, rgb } from '../../../map/light/colours.ts';

/** A colour made lighter, or darker for a number below 0. */
export function tinted(colour: string, share: number) {
  const towards = share > 0 ? 255 : 0;
  const [r, g, b] = rgb(colour).map(
    (channel) => channel + (towards - channel) * Math.abs(share),
  ) as unknown as Rgb;
  return css([r, g, b], 1);
}
