import '../../../../page/look/houses/visit.css';
import type { WebGLRenderer } from 'three';
import { el } from '../../../shared/elements.ts';

/** Milliseconds until the message appears, and between two checks of the graphics card. */
const MOMENT = 400;
const LOOK = 120;

/** Shows a message until the picture of a house is ready, which may take seconds on a busy device. */
export function showLoadingMessage(host: HTMLElement, renderer: WebGLRenderer, isGrowing: () => boolean) {
  const graphics = renderer.getContext() as WebGL2RenderingContext;
  const mark = el('output', 'hvcoming', 'Still drawing…');
  // Shown at once for the first picture, as the place is still empty.
  host.append(mark);
  /** A fence that signals when the graphics card has drawn the last change. Null until that change is submitted. */
  let drawn: WebGLSync | null = null;
  let since = 0;
  let next: ReturnType<typeof setTimeout> | undefined;

  function isDrawn() {
    if (graphics.isContextLost()) return true;
    return drawn !== null && graphics.getSyncParameter(drawn, graphics.SYNC_STATUS) === graphics.SIGNALED;
  }

  function look() {
    if (isDrawn() && !isGrowing()) return end();
    if (performance.now() - since > MOMENT && !mark.isConnected) host.append(mark);
    next = setTimeout(look, LOOK);
  }

  function end() {
    clearTimeout(next);
    forget();
    since = 0;
    mark.remove();
  }

  function forget() {
    if (drawn) graphics.deleteSync(drawn);
    drawn = null;
  }

  return {
    /** Call it after every change of the picture. */
    changed() {
      forget();
      if (since) return;
      since = performance.now();
      next = setTimeout(look, LOOK);
    },
    /** Call it after rendering. */
    told() {
      if (!since || drawn) return;
      drawn = graphics.fenceSync(graphics.SYNC_GPU_COMMANDS_COMPLETE, 0);
      graphics.flush();
    },
    end,
  };
}
