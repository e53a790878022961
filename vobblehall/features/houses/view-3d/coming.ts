import '../../../../page/look/houses/visit.css';
import type { WebGLRenderer } from 'three';
import { el } from '../../../shared/elements.ts';

/** Milliseconds that nobody notices, and between two looks at how far the graphics are. */
const MOMENT = 400;
const LOOK = 120;

/** Marks a view of a house whose picture is still coming: a busy device may take seconds for it. */
export function markComing(host: HTMLElement, renderer: WebGLRenderer, isGrowing: () => boolean) {
  const graphics = renderer.getContext() as WebGL2RenderingContext;
  const mark = el('output', 'hvcoming', 'Still drawing…');
  // The first picture comes into an empty place.
  host.append(mark);
  /** What the graphics reach once they have drawn the last change; nothing until that was handed to them. */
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
    /** Something looks different from now on. */
    changed() {
      forget();
      if (since) return;
      since = performance.now();
      next = setTimeout(look, LOOK);
    },
    /** The graphics have been told to draw it. */
    told() {
      if (!since || drawn) return;
      drawn = graphics.fenceSync(graphics.SYNC_GPU_COMMANDS_COMPLETE, 0);
      graphics.flush();
    },
    end,
  };
}
