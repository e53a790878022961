import { slot } from '../../core/slot.ts';
import type { Surface } from './shapes/paint.ts';
import { ZEZO } from './state.ts';

/** Whether a player is one of the city's VIPs. */
export const isVip = slot((_handle: string) => false);

/** Writes who somebody is above (x, y), in the same size at every zoom: in gold for VIPs, in red for the player. */
export function drawNameTag(surface: Surface, handle: string, isMe: boolean, x: number, y: number) {
  const pixel = 1 / ZEZO.zoom;
  const vip = isVip(handle);
  surface.font = `700 ${9.6 * pixel}px "DM Sans", sans-serif`;
  surface.textAlign = 'center';
  surface.lineJoin = 'round';
  surface.lineWidth = 2.6 * pixel;
  surface.strokeStyle = 'rgba(20,10,14,.6)';
  surface.fillStyle = vip ? '#f5c542' : isMe ? '#ff7d6e' : '#fff';
  const text = vip ? `👑 ${handle}` : handle;
  surface.strokeText(text, x, y);
  surface.fillText(text, x, y);
}
