import { zezoT } from '../../../../core/language/language.ts';
import '../../../../../page/look/creations/music.css';
import { type CreationRecord, NAME } from '../../../../../records/creations/creation.ts';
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
import { newIdea } from './ideas.ts';
import { CRM, crPlay, playStep } from './player.ts';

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
  // While the tune plays, the player reads this object. Its steps are changed in place.
  const tune = copyOf(draft?.data.mus ?? NEW_TRACK);
  let title = draft?.name ?? '';
  const past: number[][] = [];
  let isPlaying = false;

  const notes = noteGrid((step, voice) => {
    const steps = [...tune.g];
    while (steps.length <= step) steps.push(0);
    steps[step] = (steps[step] ?? 0) ^ (1 << voice);
    if (!isPlaying && (steps[step] ?? 0) & (1 << voice)) playStep(1 << voice, tune.w);
    write(steps);
  });
  maker.wrap.append(notes.grid);

  const hint = 'Tap the squares to place notes. Every column is a beat. Press play to hear your track.';
  const buttons = el('div', 'tuways');
  const player = v3Btn(buttons, '▶ Play', play);
  // Tells translators that this isn't about playing games.
  player.dataset.meant = '▶ Play the music';
  const stop = v3Btn(buttons, '⏹ Stop', () => CRM.stop?.(), 'ghost');
  stop.dataset.meant = '⏹ Stop the music';
  const clear = v3Btn(buttons, 'Clear', () => write([]), 'ghost');
  // Tells translators that this isn't about clear weather.
  clear.dataset.meant = 'Start over';
  const undo = v3Btn(buttons, '↶', () => replaceNotes(past.pop() ?? [...tune.g]), 'ghost');
  Object.assign(undo, { title: 'Undo', ariaLabel: 'Undo' });
  v3Btn(buttons, '🎲 Surprise me', () => write(newIdea()), 'ghost');
  const look = el('div', 'tulook');
  maker.side.append(el('p', 'crsaid', hint), buttons, look);
  const field = crField(maker.side, 'Track name', title, 'Divo Run Anthem', (text) => {
    title = text;
    maker.changed();
  });
  crSaveBtn(maker.side, null, save);

  function play() {
    crPlay(Object.assign(tune, { loop: true }), (step) => {
      notes.mark(step);
      isPlaying = step >= 0;
      stop.disabled = !isPlaying;
    });
  }

  /** Replaces the notes. This can be undone. */
  function write(steps: number[]) {
    past.push([...tune.g]);
    replaceNotes(steps);
  }

  function replaceNotes(steps: number[]) {
    tune.g.splice(0, tune.g.length, ...steps);
    maker.changed();
    show();
  }

  function set(change: Partial<MusicTrack>) {
    Object.assign(tune, change);
    if (change.bpm && isPlaying) play();
    maker.changed();
    show();
  }

  function show() {
    notes.show(tune);
    undo.disabled = !past.length;
    maker.wrap.style.background = `linear-gradient(135deg, ${tune.c1}, ${tune.c2})`;
    look.replaceChildren();
    crRow(look, 'Sound', SOUNDS, tune.w, (w) => set({ w }));
    crRow(look, 'Speed', SPEEDS, tune.bpm, (bpm) => set({ bpm }));
    crSw(look, 'Cover colour 1', COLOURS, tune.c1, (c1) => set({ c1 }));
    crSw(look, 'Cover colour 2', COLOURS, tune.c2, (c2) => set({ c2 }));
  }

  function save(button: HTMLButtonElement) {
    if (!tune.g.some(Boolean)) return toast('Place a few notes first.');
    const cover = (name: string) => coverOf(tune, name);
    const name = title.trim();
    if (maker.draft && name.length >= NAME.least) maker.draft = { ...maker.draft, name };
    return crSaveNft(maker, 'music', cover, { mus: copyOf(tune) }, name || zezoT('My track'), null, button);
  }

  stop.disabled = true;
  show();
  maker.onclose = () => CRM.stop?.();
  maker.guard({
    maker: 'music',
    draft,
    read: () => ({ tune: copyOf(tune), title }),
    show(left: { tune: MusicTrack; title: string }) {
      Object.assign(tune, left.tune);
      field.value = title = left.title;
      show();
    },
  });
}

export { bcMusic as open };

function copyOf({ bpm, w, g, c1, c2 }: MusicTrack): MusicTrack {
  return { bpm, w, g: [...g], c1, c2 };
}
