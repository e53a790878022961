import '../../../../page/look/houses/visit.css';
import type { WebGLRenderer } from 'three';
import { el } from '../../../shared/elements.ts';

/** Milliseconds until the message appears, and between two checks of the graphics card. */
const MESSAGE_DELAY_MS = 400;
const CHECK_INTERVAL_MS = 120;

/** Shows a message until the picture of a house is ready, which may take seconds on a busy device. */
export function showLoadingMessage(host: HTMLElement, renderer: WebGLRenderer, isGrowing: () => boolean) {
  const graphics = renderer.getContext() as WebGL2RenderingContext;
  const mark = el('output', 'hvcoming', 'Still drawing…');
  // Shown at once for the first picture, as the place is still empty.
  host.append(mark);
  /** A fence that signals when the graphics card has drawn the last change. Null until that change is submitted. */
  let fence: WebGLSync | null = null;
  let changedAt = 0;
  let next: ReturnType<typeof setTimeout> | undefined;

  function isDrawn() {
    if (graphics.isContextLost()) return true;
    return fence !== null && graphics.getSyncParameter(fence, graphics.SYNC_STATUS) === graphics.SIGNALED;
  }

  function check() {
    if (isDrawn() && !isGrowing()) return end();
    if (performance.now() - changedAt > MESSAGE_DELAY_MS && !mark.isConnected) host.append(mark);
    next = setTimeout(check, CHECK_INTERVAL_MS);
  }

  function end() {
    clearTimeout(next);
    deleteFence();
    changedAt = 0;
    mark.remove();
  }

  function deleteFence() {
    if (fence) graphics.deleteSync(fence);
    fence = null;
  }

  return {
    /** Call it after every change of the picture. */
    changed() {
      deleteFence();
      if (changedAt) return;
      changedAt = performance.now();
      next = setTimeout(check, CHECK_INTERVAL_MS);
    },
    /** Call it after rendering. */
    rendered() {
      if (!changedAt || fence) return;
      fence = graphics.fenceSync(graphics.SYNC_GPU_COMMANDS_COMPLETE, 0);
      graphics.flush();
    },
    end,
  };
}
