import { toDataUrl } from '../../kit/packing.ts';

/**
 * Encodes a picture as a data URL for the device's storage. As that takes slow phones a moment, it happens in the
 * background after each stroke. If it is needed earlier, `read` encodes it at once.
 */
export function encodedPicture(canvas: HTMLCanvasElement) {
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
        const finish = (written: string) => {
          if (change === changes) text ??= written;
        };
        toDataUrl(file).then(finish, () => {});
      });
    },
  };
}
