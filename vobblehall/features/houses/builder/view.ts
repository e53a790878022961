import { slot } from '../../../core/slot.ts';
import type { Corner } from './editing/edit.ts';
import type { Editor } from './editor.ts';

/** Shows the house that is being drawn. It has its own gestures for looking around: two fingers, the wheel, keys. */
export interface BuilderView {
  /** Shows the editor as it is now: after every change and every move of the pointer. */
  draw(editor: Editor): void;
  /** What part of the edited storey a point of the page shows, in cells from the lot's farthest corner, parts included. */
  placeAt(clientX: number, clientY: number, editor: Editor): Corner | null;
  /** Lets go of everything it holds. */
  close(): void;
}

export interface ViewPlace {
  /** Fills this element, below the canvas that takes the pointer. */
  host: HTMLElement;
  canvas: HTMLCanvasElement;
  /** For buttons of its own. */
  controls: HTMLElement;
  redraw(): void;
}

/** Another view than the flat one, which takes over once it has come; nothing where the device can't show it. */
export const otherView = slot(async (_place: ViewPlace): Promise<BuilderView | null> => null);
