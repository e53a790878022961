/*
 * Opens the drawing window on a white canvas or on the picture of a draft. The tool box passes
 * strokes to the paper, which works on the pixels of the canvas. The paper's change callback marks
 * the drawing as unsaved, renews its text form and tells the window. That text is what the
 * window's guard reads, and what is saved if it is short enough.
 */
import { zezoT } from '../../../../core/language/language.ts';
import '../../../../../page/look/creations/painting.css';
import { type CreationRecord, MAX_PICTURE_LENGTH } from '../../../../../records/creations/creation.ts';
import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { crSaveBtn, savingHint } from '../../kit/controls.ts';
import { saveDraft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import { followKeys, followPointer } from '../painting/hand.ts';
import { followShortcuts } from '../painting/shortcuts.ts';
import { stepButtons } from '../painting/steps.ts';
import { pixelArtist } from '../pixels/maker.ts';
import { TOOLS } from './choices.ts';
import { encodedPicture } from './encoded-picture.ts';
import type { Pixels } from './ink.ts';
import { newPaper, plain } from './paper.ts';
import { newPaperCanvas } from './paper-canvas.ts';
import { pixelArtOf, pixelsOf } from './pictures.ts';
import { toolBox } from './tool-box.ts';

const HINT = savingHint(
  'Saving is free.',
  'Put it onchain from My creations, hang it in your house or sell it for $KORL.',
);

/** The number of steps across the canvas when drawing with the arrow keys. */
const KEY_STEPS = 64;

/** Opens the drawing maker. A draft is restored from its picture. */
export async function bcDraw(draft: CreationRecord | null) {
  // A picture that fails to load becomes null, and then no window opens. A blank canvas in its
  // place could be mistaken for the draft and saved over it.
  const begun = draft ? await pixelsOf(draft.thumb).catch(() => null) : plain('#ffffff');
  if (begun) openWindow(draft, begun);
  else toast('Your picture did not arrive. Check your connection and try again.');
}

export { bcDraw as open };

function openWindow(draft: CreationRecord | null, begun: Pixels) {
  const maker = crModal(`🎨 ${draft ? `Edit "${draft.name}"` : 'Draw art'}`);
  maker.ov.classList.add('painting');
  let isUnsaved = false;
  const screen = newPaperCanvas();
  // Copies into the existing array instead of replacing it, because the paper is given this same
  // array below.
  const show = (pixels: Pixels) => {
    screen.pixels.set(pixels);
    screen.showAll();
  };
  const written = encodedPicture(screen.canvas);
  const paper = newPaper(screen.pixels, screen.show, () => {
    isUnsaved = true;
    written.renew();
    maker.changed();
  });
  const { pen, hand, chooseTool, tools, colours, options } = toolBox(paper);

  // The colour is read when the button is pressed, so it is the pen's current one and not the one
  // from when the window opened.
  v3Btn(
    options,
    '🧾 Background',
    () => cover('Fill the whole canvas with the current colour?', pen.colour),
    'ghost',
  );
  const clear = v3Btn(options, 'Clear', () => cover('Start over with a white canvas?', '#ffffff'), 'ghost');
  // Tells translators that this isn't about clear weather.
  clear.dataset.meant = 'Start over';
  v3Btn(options, '🟦 Pixel art mode', changeToPixels, 'ghost');
  maker.side.append(tools, colours, options);
  stepButtons(crSaveBtn(maker.side, null, save, HINT), paper);

  show(begun);
  maker.wrap.append(screen.canvas);
  followPointer(screen.canvas, hand);
  followKeys(screen.canvas, hand, KEY_STEPS);
  followShortcuts(maker.ov, { tools: TOOLS, choose: chooseTool, ...paper });
  maker.guard({
    maker: 'drawing',
    draft,
    read: written.read,
    async show(picture: string) {
      // A restored picture counts as unsaved, so switching to pixel art asks first.
      isUnsaved = true;
      show(await pixelsOf(picture));
      // Comes after the new pixels are shown, because the text is made from the canvas.
      written.renew();
    },
  });
  // The page may be closed during a stroke. Ends it first, so that the window stores the complete picture.
  window.addEventListener('pagehide', paper.lift, true);
  window.addEventListener('visibilitychange', paper.lift, true);
  maker.onclose = () => {
    // Removing a listener takes the same function and the same capture flag as adding it.
    // Otherwise it would outlive the window and hold on to its paper.
    window.removeEventListener('pagehide', paper.lift, true);
    window.removeEventListener('visibilitychange', paper.lift, true);
  };

  // Changes nothing unless the player agrees. The draft is detached before the paper is covered.
  async function cover(title: string, colour: string) {
    if (!(await ask({ title, yes: 'Yes' }))) return;
    maker.detachDraft();
    paper.cover(colour);
  }

  // Asks only if there are unsaved changes. This window is closed before the pixel maker opens,
  // which starts without a draft.
  async function changeToPixels() {
    const question = { title: 'Switch to pixel art?', text: 'This drawing is not saved.', yes: 'Switch' };
    if (isUnsaved && !(await ask(question))) return;
    maker.close();
    await pixelArtist.file.use(({ open }) => open(null));
  }

  /** Saves the picture unchanged if it is short enough. Packing it after every edit would make it paler each time. */
  async function save(button: HTMLButtonElement) {
    // A text shorter than MAX_PICTURE_LENGTH is passed on as it is. From that length on, the
    // canvas is passed instead.
    const asItIs = written.read();
    const work = {
      kind: 'art' as const,
      data: { px: pixelArtOf(screen.canvas), draw: 1 as const },
      picture: asItIs.length < MAX_PICTURE_LENGTH ? asItIs : screen.canvas,
      ask: 'Name of your art:',
      proposed: zezoT('Untitled'),
    };
    // If the save doesn't succeed, the mark stays, and switching to pixel art still asks.
    if (await saveDraft(maker, work, button)) isUnsaved = false;
  }
}
