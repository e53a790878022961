import { asAddress } from '../../kit/packing.ts';

/**
 * A picture as text, for the device to keep. A slow phone needs a moment to write it, so that is done after each stroke,
 * beside the page; what is asked for before that is written at once.
 */
export function writtenPicture(canvas: HTMLCanvasElement) {
  let text: string | undefined;
  let changes = 0;
  return {
    read() {
      text ??= canvas.toDataURL();
      return text;
    },
    renew() {
      text = undefined;
      const change = ++changes;
      canvas.toBlob((file) => {
        if (!file || change !== changes) return;
        const keep = (written: string) => {
          if (change === changes) text ??= written;
        };
        asAddress(file).then(keep, () => {});
      });
    },
  };
}
