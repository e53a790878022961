import '../../../page/look/leisure/play.css';
import { toast } from '../../core/message.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showDialog } from '../../shared/dialog.ts';
import { el, keepTelling } from '../../shared/elements.ts';

/** What is drawn on, in pixels of the page. */
export interface Size {
  wide: number;
  high: number;
}

/** A game in a window of its own, which fills a phone. */
export function playWindow(name: string) {
  const dialog = el('dialog', 'cplay');
  dialog.ariaLabel = name;
  const inside = el('div');
  const scene = el('div', 'cscene');
  const said = el('p');
  said.role = 'status';
  const buttons = el('div', 'crow');
  inside.append(scene, said, buttons);
  dialog.append(inside);
  showDialog(dialog);
  let isRunning = false;
  let leave: HTMLButtonElement | undefined;
  dialog.onclick = ({ target }) => {
    if (target === dialog && !isRunning) dialog.close();
  };
  const say = (text: string) => keepTelling(said, text);
  return {
    dialog,
    scene,
    buttons,
    /** Adds the way out, for whoever doesn't want to wait either. */
    wayOut() {
      leave = v3Btn(buttons, 'Close', () => dialog.close(), 'ghost');
      return leave;
    },
    /** While something runs for a stake or a prize, no other begins, and no press beside the window closes it. */
    run(on: boolean) {
      isRunning = on;
      for (const button of buttons.querySelectorAll('button')) button.disabled = on && button !== leave;
    },
    say,
    /** Says how something went, also to whoever has left meanwhile. */
    tell(text: string) {
      say(text);
      if (!dialog.open) toast(text);
    },
    /** Shows what was won, over the scene. */
    celebrate(prize: string, text: string) {
      if (!dialog.open) toast(`${prize} ${text}`);
      const shown = el('div', 'cprize');
      shown.append(el('i'), el('span', null, prize), el('b', null, text));
      scene.append(shown);
      return shown;
    },
  };
}

/** Adds a picture that is drawn for as long as it is on the page, as sharp as the screen is. */
export function movingPicture(
  place: HTMLElement,
  draw: (surface: CanvasRenderingContext2D, size: Size) => void,
) {
  const canvas = el('canvas');
  place.append(canvas);
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const frame = () => {
    if (!canvas.isConnected) return;
    const { clientWidth: wide, clientHeight: high } = canvas;
    const sharpness = Math.min(2.5, devicePixelRatio || 1);
    const [across, down] = [Math.round(wide * sharpness), Math.round(high * sharpness)];
    if (canvas.width !== across || canvas.height !== down)
      Object.assign(canvas, { width: across, height: down });
    surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    if (wide && high) draw(surface, { wide, high });
    requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
  return canvas;
}

export function pause(milliseconds: number) {
  return new Promise((done) => setTimeout(done, milliseconds));
}
