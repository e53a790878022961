import { type Picture, Renderer, type Wish } from './renderer.ts';
import type { Lamp } from './solid.ts';

/** Runs in the browser: the baker hands over a solid and gets its pictures. All bytes travel as base64. */

export interface SentSolid {
  readonly vertices: string;
  readonly lamps: readonly Lamp[];
  readonly lot: number;
}

export type SentPicture = Omit<Picture, 'day' | 'night'> & { readonly day: string; readonly night: string };

declare global {
  function drawPicture(solid: SentSolid, wish: Wish): SentPicture;
  interface Uint8ArrayConstructor {
    fromBase64(text: string): Uint8Array<ArrayBuffer>;
  }
  interface Uint8Array {
    toBase64(): string;
  }
}

let renderer: Renderer | undefined;

globalThis.drawPicture = ({ vertices, ...solid }, wish) => {
  renderer ??= new Renderer();
  const floats = new Float32Array(Uint8Array.fromBase64(vertices).buffer);
  const { day, night, ...picture } = renderer.draw({ ...solid, vertices: floats }, wish);
  return { ...picture, day: day.toBase64(), night: night.toBase64() };
};
