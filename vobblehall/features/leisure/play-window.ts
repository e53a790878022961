import '../../../page/look/leisure/play.css';
import { showDialog } from '../../shared/dialog.ts';
import { el, updateText } from '../../shared/elements.ts';

/** In CSS pixels. */
export interface Size {
  wide: number;
  high: number;
}

/** A dialog for a game, which fills the screen on phones. */
export function playWindow(name: string) {
  const dialog = el('dialog', 'cplay');
  dialog.ariaLabel = name;
  const inside = el('div');
  const scene = el('div', 'cscene');
  const status = el('p');
  status.role = 'status';
  const buttons = el('div', 'crow');
  inside.append(scene, status, buttons);
  dialog.append(inside);
  showDialog(dialog);
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
  };
  return {
    dialog,
    scene,
    buttons,
    say: (text: string) => updateText(status, text),
    celebrate: (prize: string, text: string) => celebrate(scene, prize, text),
  };
}

/** Shows a result over a scene. */
export function celebrate(scene: HTMLElement, prize: string, text: string) {
  const result = el('div', 'cprize');
  result.append(el('i'), el('span', null, prize), el('b', null, text));
  scene.append(result);
  return result;
}

/** Adds an animated canvas in the resolution of the screen. It only runs while it is visible. */
export function movingPicture(
  place: HTMLElement,
  draw: (surface: CanvasRenderingContext2D, size: Size) => void,
) {
  const canvas = el('canvas');
  place.append(canvas);
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  let request = 0;
  const frame = () => {
    const { clientWidth: wide, clientHeight: high } = canvas;
    const sharpness = Math.min(2.5, devicePixelRatio || 1);
    const [across, down] = [Math.round(wide * sharpness), Math.round(high * sharpness)];
    if (canvas.width !== across || canvas.height !== down)
      Object.assign(canvas, { width: across, height: down });
    surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    if (wide && high) draw(surface, { wide, high });
    request = requestAnimationFrame(frame);
  };
  new IntersectionObserver((entries) => {
    cancelAnimationFrame(request);
    if (entries.at(-1)?.isIntersecting) frame();
  }).observe(canvas);
  return canvas;
}

export function pause(milliseconds: number) {
  return new Promise((done) => setTimeout(done, milliseconds));
}
