/*
 * Opens the music maker around one tune object, which the note grid, the controls, the player and
 * the cover all read. Changes to notes, sound, speed and colours go through one function that
 * updates the tune, tells the window and shows everything again. The title is kept beside the
 * tune, as it belongs to the creation and not to the music.
 */
import { zezoT } from '../../../../core/language/language.ts';
import '../../../../../page/look/creations/music.css';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import type { MusicTrack } from '../../../../../records/creations/tunes.ts';
import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { CRCOL } from '../../kit/colours.ts';
import { crField, crRow, crSaveBtn, crSw } from '../../kit/controls.ts';
import { crSaveNft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import { coverOf } from './cover.ts';
import { noteGrid } from './grid.ts';
import { CRM, crPlay } from './player.ts';

/**
 * Each number in `g` is a step with a bit for each voice: 257 is the highest note with the kick,
 * 512 the hat alone.
 */
const NEW_TRACK: MusicTrack = {
  bpm: 118,
  w: 'triangle',
  g: [257, 0, 4, 0, 512, 0, 16, 0, 257, 0, 4, 0, 512, 0, 8, 512],
  c1: '#8a5cf6',
  c2: '#e84142',
};
const SOUNDS = [
  ['triangle', 'Soft'],
  ['square', 'Retro'],
  ['sawtooth', 'Synth'],
  ['sine', 'Pure'],
] as const;
const SPEEDS = [
  [90, 'Chill'],
  [118, 'Groove'],
  [140, 'Fast'],
  [168, 'Hyper'],
] as const;
const COLOURS = CRCOL.slice(0, 8);

export function bcMusic(draft: CreationRecord | null) {
  const maker = crModal('🎵 Music maker');
  maker.ov.classList.add('music');
  // Works on a copy, as the changes would otherwise end up in the draft's record or in NEW_TRACK.
  const tune = copyOf(draft?.data.mus ?? NEW_TRACK);
  let title = draft?.name ?? '';
  let cleared: number[] | undefined;

  const notes = noteGrid((step, voice) => {
    // The tune that plays has the same steps.
    while (tune.g.length <= step) tune.g.push(0);
    // Flips a single voice and leaves the others: 257 ^ 1 = 256 removes the note but keeps the
    // kick.
    tune.g[step] = (tune.g[step] ?? 0) ^ (1 << voice);
    // After a new note, the cleared ones can't be brought back, as they would replace it.
    cleared = undefined;
    change();
  });
  maker.wrap.append(notes.grid);

  const hint = 'Tap the squares to place notes. Every column is a beat. Press play to hear your track.';
  const buttons = el('div', 'tuways');
  const player = v3Btn(buttons, '▶ Play', play);
  // Tells translators that this isn't about playing games.
  player.dataset.meant = '▶ Play the music';
  const stop = v3Btn(buttons, '■ Stop', () => CRM.stop?.(), 'ghost');
  stop.dataset.meant = '■ Stop the music';
  const clear = v3Btn(buttons, 'Clear', empty, 'ghost');
  // Tells translators that this isn't about clear weather.
  clear.dataset.meant = 'Start over';
  const undo = v3Btn(buttons, '↶', restore, 'ghost');
  Object.assign(undo, { title: 'Undo', ariaLabel: 'Undo' });
  const look = el('div', 'tulook');
  maker.side.append(el('p', 'crsaid', hint), buttons, look);
  const field = crField(maker.side, 'Track name', title, 'Divo Run Anthem', (text) => {
    title = text;
    maker.changed();
  });
  crSaveBtn(maker.side, null, save);

  function play() {
    // The spread makes a new object but shares the array `g`, so notes flipped in that array reach
    // the running loop.
    crPlay({ ...tune, loop: true }, (step) => {
      notes.mark(step);
      // The player reports -1 at the end, which removes the highlight and disables the button.
      stop.disabled = step < 0;
    });
  }

  function empty() {
    // Clearing an empty grid again keeps the notes that undo can bring back.
    if (tune.g.some(Boolean)) cleared = tune.g;
    // Needs a new array, because `cleared` still refers to the old one.
    tune.g = [];
    change();
  }

  function restore() {
    tune.g = cleared ?? tune.g;
    cleared = undefined;
    change();
  }

  function change(part: Partial<MusicTrack> = {}) {
    Object.assign(tune, part);
    maker.changed();
    show();
  }

  function show() {
    notes.show(tune);
    undo.hidden = !cleared;
    maker.wrap.style.background = `linear-gradient(135deg, ${tune.c1}, ${tune.c2})`;
    // The rows are built anew each time, so that they show the current choice.
    look.replaceChildren();
    crRow(look, 'Sound', SOUNDS, tune.w, (w) => change({ w }));
    crRow(look, 'Speed', SPEEDS, tune.bpm, (bpm) => change({ bpm }));
    crSw(look, 'Cover colour 1', COLOURS, tune.c1, (c1) => change({ c1 }));
    crSw(look, 'Cover colour 2', COLOURS, tune.c2, (c2) => change({ c2 }));
  }

  function save(button: HTMLButtonElement) {
    // A tune whose steps are all 0 is silent and isn't saved.
    if (!tune.g.some(Boolean)) return toast('Place a few notes first.');
    const written = title.trim();
    // A draft keeps its name. Another one is only written on the cover.
    const cover = (name: string) => coverOf(tune, maker.draft && written ? written : name);
    return crSaveNft(
      maker,
      'music',
      cover,
      { mus: copyOf(tune) },
      written || zezoT('My track'),
      null,
      button,
    );
  }

  stop.disabled = true;
  show();
  // The player is shared by the whole page, so a loop would go on after the window is closed.
  maker.onclose = () => CRM.stop?.();
  maker.guard({
    maker: 'music',
    draft,
    // Gives a copy of the notes, so that later changes don't alter what was read.
    read: () => ({ tune: copyOf(tune), title }),
    show(left: { tune: MusicTrack; title: string }) {
      // Fills the existing object, as the functions above hold on to it.
      Object.assign(tune, left.tune);
      // Setting a field's value from code fires no input event, so the title is set here too.
      field.value = title = left.title;
      show();
    },
  });
}

export { bcMusic as open };

/**
 * Names each property, so extras such as `loop` aren't carried along. The steps get their own
 * array.
 */
function copyOf({ bpm, w, g, c1, c2 }: MusicTrack): MusicTrack {
  return { bpm, w, g: [...g], c1, c2 };
}
