import type { Wall } from '../../../../records/houses/house-design.ts';
import { slot } from '../../../core/slot.ts';
import type { Corner } from './editing/edit.ts';
import type { Editor } from './editor.ts';

/**
 * A view of the house in the builder. Drawing with one finger works the same in all views; each view handles two
 * fingers, the wheel and other mouse buttons itself, to look around.
 */
export interface BuilderView {
  /** Called after every change and every move of the pointer. */
  draw(editor: Editor): void;
  /**
   * Projects a point of the page onto the edited storey, in fractional cells from the lot's back corner. `up` is a
   * height above its floor, as a fraction of a storey. Returns null for the sky.
   */
  placeAt(clientX: number, clientY: number, editor: Editor, up?: number): Corner | null;
  /** Whether a wall is shown at its full height, so that a press can hit its face. */
  isTall(editor: Editor, wall: Wall): boolean;
  /** Whether the view shows walls on all sides of a room, and can lower those in front. */
  readonly isSolid: boolean;
  /** Moves the view by some pixels, when one finger has started beside the lot. */
  look(dx: number, dy: number): void;
  /** Zooms in by a factor above 1, out by one below. */
  zoom(factor: number): void;
  close(): void;
}

export interface ViewPlace {
  /** The container of the drawing. Other views put their picture there, below the canvas that receives the pointer. */
  host: HTMLElement;
  canvas: HTMLCanvasElement;
  /** The container of the view's own buttons. */
  controls: HTMLElement;
  redraw(): void;
}

/** An alternative to the flat view. */
interface OtherView {
  /** Replaces the flat view. Returns null if the device doesn't support it. */
  open(place: ViewPlace): BuilderView | null;
  /** Whether the device is fast enough for the builder to start with this view. */
  isFluent(): boolean;
}

/** Loaded after the builder has opened. */
export const otherView = slot(async (): Promise<OtherView | null> => null);
