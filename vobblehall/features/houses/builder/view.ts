import type { Wall } from '../../../../records/houses/house-design.ts';
import { slot } from '../../../core/slot.ts';
import type { Corner } from './editing/edit.ts';
import type { Editor } from './editor.ts';

/**
 * Shows the house that is being drawn. One finger draws and is followed for all views alike; two fingers, the wheel and
 * other mouse buttons are the view's own, for looking around.
 */
export interface BuilderView {
  /** Shows the editor as it is now: after every change and every move of the pointer. */
  draw(editor: Editor): void;
  /**
   * What part of the edited storey a point of the page shows, in cells from the lot's farthest corner, parts included;
   * null where it shows the sky. `up` asks for what it shows at a height above the floor, as a share of a storey.
   */
  placeAt(clientX: number, clientY: number, editor: Editor, up?: number): Corner | null;
  /** Whether a wall of the edited storey is seen at its full height, so that a finger may meet its face. */
  isTall(editor: Editor, wall: Wall): boolean;
  /** It shows walls on all sides of a room, and can leave out those in front. */
  readonly isSolid: boolean;
  /** One finger that came down beside the lot looks around, too: it has moved by so many pixels. */
  look(dx: number, dy: number): void;
  /** Closer by a factor above 1, away by one below. */
  zoom(factor: number): void;
  /** Lets go of everything it holds. */
  close(): void;
}

export interface ViewPlace {
  /** The drawing's place on the page. Another view puts its picture there, below the canvas that takes the pointer. */
  host: HTMLElement;
  canvas: HTMLCanvasElement;
  /** For buttons of the view's own. */
  controls: HTMLElement;
  redraw(): void;
}

/** Another view than the flat one. */
export interface OtherView {
  /** Takes the drawing's place; nothing where the device can't show it. */
  open(place: ViewPlace): BuilderView | null;
  /** Whether the device shows it fluently: then the builder begins with it. */
  isFluent(): boolean;
}

/** Comes a moment after the builder has opened, if at all. */
export const otherView = slot(async (): Promise<OtherView | null> => null);
