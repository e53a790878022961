/*
 * Keeps the single pen object that the buttons, the strokes and the options share, and turns
 * places on the canvas into actions on the paper. Tools and colours are changed through changePen,
 * which alters that object in place instead of replacing it, and then marks the current choice.
 */
import type { PicturePoint, StrokeHandler } from '../painting/hand.ts';
import { toolRow } from '../painting/tool-row.ts';
import { TOOLS } from './choices.ts';
import { colourChoices } from './colours.ts';
import { optionsFor } from './options.ts';
import type { Paper } from './paper.ts';
import type { Pen } from './stroke.ts';
import { SIDE } from './tips.ts';

export function toolBox(paper: Paper) {
  const pen: Pen = {
    tool: 'pen',
    colour: '#e84142',
    size: 6,
    opacity: 1,
    isFilled: false,
    isMirrored: false,
  };
  let toolBefore = pen.tool;
  const tools = toolRow(TOOLS, chooseTool);
  // Erasing and picking make no use of a newly chosen colour, so the first callback returns to the
  // pen. The second keeps the tool.
  const colours = colourChoices(
    (colour) => changePen({ colour, tool: ['erase', 'pick'].includes(pen.tool) ? 'pen' : pen.tool }),
    (colour) => changePen({ colour }),
  );
  changePen({});

  function changePen(change: Partial<Pen>) {
    Object.assign(pen, change);
    tools.mark(pen.tool);
    colours.mark(pen.colour);
  }

  function chooseTool(tool: string) {
    // Picking isn't remembered: after fill, then pick, the picked colour brings back fill.
    if (pen.tool !== 'pick') toolBefore = pen.tool;
    changePen({ tool });
  }

  const hand: StrokeHandler = {
    press(place) {
      const at = toPixels(place);
      if (pen.tool === 'pick') changePen({ colour: paper.colourAt(at), tool: toolBefore });
      else if (pen.tool === 'fill') paper.fill(at, pen);
      else {
        paper.press(at, pen);
        // Only here has a stroke begun. Picking and filling are finished with the press.
        return true;
      }
      return false;
    },
    move: (places) => paper.move(places.map(toPixels)),
    lift: paper.lift,
  };
  return { pen, hand, chooseTool, tools: tools.row, colours: colours.row, options: optionsFor(pen) };
}

function toPixels({ x, y }: PicturePoint) {
  return { x: SIDE * x, y: SIDE * y };
}
