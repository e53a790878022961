/*
 * Turns pointer and keyboard input on the stage into edits of the model. A stroke runs from
 * `begin` to `end`: `act` applies the tool to each newly touched cell and shows the result at
 * once, while `changed` gets the model from before the stroke just once, at its end. The tool that
 * adds cells waits until the pointer is released, because the same movement may be a swipe that
 * turns the model.
 */
import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import { ARROWS } from '../kit/arrows.ts';
import { applyTool, colourAt, type ToolState } from './editing.ts';
import type { Hit } from './picking.ts';
import type { Stage } from './stage.ts';

interface HandActions {
  hand: ToolState;
  turn(quarters: number): void;
  model(): VoxelModel;
  show(model: VoxelModel): void;
  /** Called after a stroke that has changed something, with the previous model. */
  changed(before: VoxelModel): void;
  picked(): void;
  undo(): void;
}

/** The minimum length of a swipe in pixels. With the tool that adds cells, a swipe turns the model. */
const MIN_SWIPE = 30;

export function workByHand(stage: Stage, doing: HandActions) {
  const { canvas } = stage;
  const { hand } = doing;
  let before: VoxelModel | null = null;
  let last = '';
  let pressed: { x: number; hit: Hit | null } | null = null;
  /** Where the keyboard points, on the page. */
  let pointer: [x: number, y: number] | null = null;

  function act(hit: Hit | null) {
    if (!hit) return;
    const key = hit.v.join();
    // Moving within one cell applies the tool only once. `begin` resets this, so a new stroke can
    // touch the same cell again.
    if (key === last) return;
    last = key;
    const model = doing.model();
    if (hand.tool === 'pick') {
      const look = colourAt(model, stage.view(), hit);
      if (!look) return;
      [hand.colour, hand.material] = look;
      // Picking switches to adding, so the rest of this stroke does nothing: moves are ignored for
      // `add`, and `pressed` is still null on release.
      hand.tool = 'add';
      return doing.picked();
    }
    const next = applyTool(model, stage.view(), hit, hand);
    if (next !== model) doing.show(next);
  }

  function begin() {
    last = '';
    before = doing.model();
  }

  function end() {
    // Compares objects, not cells. This works because `applyTool` returns the same object if
    // nothing has changed.
    if (before && before !== doing.model()) doing.changed(before);
    before = null;
  }

  canvas.onpointerdown = (event) => {
    if (!event.isPrimary || event.button) return;
    canvas.setPointerCapture(event.pointerId);
    begin();
    const hit = stage.hitAt(event.clientX, event.clientY);
    if (hand.tool === 'add') pressed = { x: event.clientX, hit };
    else act(hit);
  };
  canvas.onpointermove = (event) => {
    if (!event.isPrimary) return;
    const hit = stage.hitAt(event.clientX, event.clientY);
    if (before && hand.tool !== 'add') act(hit);
    if (event.pointerType === 'mouse') stage.mark(hit);
  };
  canvas.onpointerup = ({ clientX }) => {
    const distance = pressed ? clientX - pressed.x : 0;
    // Moving 40 pixels to the right turns by -1, and 40 to the left by 1. Exactly 30 still counts
    // as a tap.
    if (Math.abs(distance) > MIN_SWIPE) doing.turn(distance > 0 ? -1 : 1);
    else if (pressed) act(pressed.hit);
    pressed = null;
    end();
  };
  // Drops a waiting tap, but still reports what the stroke has already changed.
  canvas.onpointercancel = () => {
    pressed = null;
    end();
  };
  canvas.onpointerleave = () => !pointer && stage.mark(null);

  canvas.onkeydown = (event) => {
    const { key } = event;
    if ((event.ctrlKey || event.metaKey) && key.toLowerCase() === 'z') {
      event.preventDefault();
      return doing.undo();
    }
    const step = ARROWS.get(key);
    if (!step && key !== 'Enter' && key !== ' ') return;
    event.preventDefault();
    const box = canvas.getBoundingClientRect();
    pointer ??= [box.x + box.width / 2, box.y + box.height / 2];
    // Converts the cell size from canvas pixels to page pixels: 20 on a canvas 600 wide, shown 300
    // wide, gives 10.
    const cell = (stage.view().a * box.width) / canvas.width;
    if (step) pointer = [pointer[0] + step[0] * cell, pointer[1] + step[1] * cell];
    const hit = stage.hitAt(...pointer);
    if (!step) {
      begin();
      act(hit);
      end();
    }
    // Looks again, as the edit may have changed which cell is visible there.
    stage.mark(stage.hitAt(...pointer));
  };
  canvas.onblur = () => {
    pointer = null;
    stage.mark(null);
  };
}
