import { css, type Rgb, rgb } from '../../../map/light/colours.ts';

/** Lightens a colour by a fraction, or darkens it if the fraction is negative. */
export function changeLightness(colour: string, share: number) {
  const towards = share > 0 ? 255 : 0;
  const [r, g, b] = rgb(colour).map(
    (channel) => channel + (towards - channel) * Math.abs(share),
  ) as unknown as Rgb;
  return css([r, g, b], 1);
}
