/*
 * Runs the window in which a video or GIF becomes an animation that can be previewed, sped up and
 * saved. The current work stays in place while a new file is read, and is replaced once all its
 * frames are there. A counter of choices tells a running read that it is outdated. The frames are
 * packed into one strip when the work is stored or saved, and that strip is reused until the
 * frames change.
 */
import { MAX_FRAMES } from '../../../../../records/creations/animations.ts';
import { zezoT } from '../../../../core/language/language.ts';
import '../../../../../page/look/creations/animation.css';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { chooseFile } from '../../kit/chosen-file.ts';
import { crRow, crSaveBtn } from '../../kit/controls.ts';
import { crSaveNft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import { showMoving } from './preview.ts';
import { readMoving } from './reading.ts';
import { openStrip, packStrip } from './strip.ts';

/** Megabytes. */
const MAX_MEGABYTES = 60;
const SPEEDS = [
  [4, 'Slow'],
  [8, 'Normal'],
  [12, 'Fast'],
] as const;

interface Work {
  frames: HTMLCanvasElement[];
  fps: number;
  /** The frames as saved. Packing them again would reduce their quality. */
  packed?: string | null;
}

/** The work as stored on the device. */
interface StoredWork {
  packed: string | null;
  n: number;
  fps: number;
}

/** Turns a player's video or GIF into an animation, or opens a draft. */
export function bcAnim(draft: CreationRecord | null) {
  // A new work starts with the file chooser, a draft with its saved strip.
  if (!draft) return openWindow(null, { frames: [], fps: 8 }).choose();
  const { n = 1, fps = 8 } = draft.data.anim ?? {};
  return openStrip(draft.thumb, n).then(
    (strip) => void openWindow(draft, { ...strip, fps }),
    () => toast('Your animation did not arrive. Check your connection and try again.'),
  );
}

export { bcAnim as open };

function openWindow(draft: CreationRecord | null, begun: Work) {
  const maker = crModal('🎞️ Animation from a video or GIF');
  maker.ov.classList.add('animation');
  let work = begun;
  /** The frames of a file that is still being read. */
  let newFrames: HTMLCanvasElement[] | null = null;
  // Grows with each chosen file, restored work and closing. A read that finds another number than
  // its own stops without touching the window.
  let choices = 0;

  // Reads the variables anew for each repaint, so the frames of a new file play while they are
  // still arriving.
  const stopPreview = showMoving(maker.wrap, () => ({
    frames: newFrames ?? work.frames,
    fps: work.fps,
    isReading: newFrames !== null,
  }));
  maker.onclose = () => {
    // Makes a running read stop at its next frame.
    choices++;
    stopPreview();
  };

  const hint = `Pick a short video (first 4 seconds) or an animated GIF. We turn it into a looping animation of up to ${MAX_FRAMES} frames.`;
  maker.side.append(el('p', 'crsaid', hint));
  const choosing = v3Btn(maker.side, '🎬 Choose a video or GIF', choose);
  const controls = el('div', 'anlook');
  maker.side.append(controls);
  const saving = crSaveBtn(maker.side, null, save);

  function choose() {
    chooseFile('video/mp4,video/webm,video/quicktime,image/gif', MAX_MEGABYTES, read);
  }

  /** Stops if the player chooses another file in the meantime. */
  async function read(file: File) {
    const choice = ++choices;
    const frames: HTMLCanvasElement[] = [];
    // The same array is filled below, which lets the preview show it growing.
    newFrames = frames;
    show();
    try {
      const moving = await readMoving(file);
      for await (const frame of moving.frames) {
        // Leaving the loop also ends the generator, which releases the file.
        if (choice !== choices) return;
        frames.push(frame);
      }
      // The choice may also change while the loop waits for its end, after the last frame.
      if (choice !== choices) return;
      // Leaves `packed` undefined, so the new frames are packed when they are next needed.
      work = { frames, fps: moving.fps };
      maker.changed();
    } catch (failure) {
      // The previous work is still in `work`, so after a failure the player goes on with that.
      if (choice === choices) toast((failure as Error).message);
    }
    // A newer choice has set `newFrames` itself, and clearing it here would end its preview.
    if (choice !== choices) return;
    newFrames = null;
    show();
  }

  function show() {
    // The row is built anew each time, so it marks the chosen speed and the frame count fits the
    // work.
    controls.replaceChildren();
    const { frames, fps } = work;
    choosing.classList.toggle('ghost', frames.length > 0);
    saving.classList.toggle('ghost', !frames.length);
    // While a file is read, `work` still holds the previous animation, which would be saved
    // instead.
    saving.disabled = newFrames !== null;
    crRow(controls, 'Speed', SPEEDS, fps, (chosen) => {
      // Changes the work in place and keeps its strip, as the speed is saved beside the picture.
      work.fps = chosen;
      maker.changed();
      show();
    });
    if (frames.length) controls.append(el('small', null, `${frames.length} frames`));
  }

  function packed() {
    // Undefined means not packed yet, null that there are no frames or that they are too detailed.
    // Both results are kept, so a failed packing isn't repeated on each store.
    if (work.packed === undefined) work.packed = work.frames.length ? packStrip(work.frames) : null;
    return work.packed;
  }

  function save(button: HTMLButtonElement) {
    const { frames, fps } = work;
    if (!frames.length) return toast('Choose a video or GIF first.');
    const picture = packed();
    if (!picture) return toast('This animation is too detailed. Try a simpler one.');
    const anim = { n: frames.length, fps };
    return crSaveNft(maker, 'anim', picture, { anim }, zezoT('My animation'), null, button);
  }

  show();
  // Comes last, as it may call `show` at once to restore a work, which needs the controls and the
  // state above.
  maker.guard({
    maker: 'animation',
    draft,
    // Frames are canvases and can't be stored as JSON, so the strip and its number of frames stand
    // for them.
    read: (): StoredWork => ({ packed: packed(), n: work.frames.length, fps: work.fps }),
    async show({ packed, n, fps }: StoredWork) {
      // A file that is still being read must not replace the restored work.
      choices++;
      newFrames = null;
      // Without a strip there is nothing to load, as for a work that was still empty. Otherwise
      // the strip comes back as `packed` and isn't compressed again.
      work = packed ? { ...(await openStrip(packed, n)), fps } : { frames: [], fps };
      show();
    },
  });
  return { choose };
}
