import { ls, lss } from '../shared/device.ts';
import { $ } from '../shared/elements.ts';
import { toast } from './message.ts';
import { applySettings, choose } from './settings.ts';

export let sound = ls<boolean>('korl-sound', false);

export function setSound(on: boolean) {
  lss('korl-sound', on);
  // The phone game has its own setting, but players expect one for all sounds.
  choose({ snd: on });
}

export function soundUi() {
  const chip = $('soundbtn');
  if (!chip) return;
  chip.ariaPressed = String(sound);
  chip.title = sound ? 'Sound on (tap to mute)' : 'Sound off (tap to turn on)';
}

interface Tone {
  start: number;
  duration: number;
  wave: OscillatorType;
  peak: number;
  hertz: number;
  /** The frequency at the end, if it changes. */
  to?: number;
}

const sounds = {
  cash: [
    { start: 0, duration: 0.09, wave: 'square', peak: 0.08, hertz: 1318 },
    { start: 0.08, duration: 0.35, wave: 'triangle', peak: 0.18, hertz: 1760 },
    { start: 0.1, duration: 0.4, wave: 'sine', peak: 0.1, hertz: 2637 },
  ],
  moon: [
    { start: 0, duration: 0.7, wave: 'sawtooth', peak: 0.06, hertz: 220, to: 1400 },
    { start: 0.1, duration: 0.7, wave: 'sine', peak: 0.12, hertz: 440, to: 2200 },
    { start: 0.75, duration: 0.3, wave: 'sine', peak: 0.12, hertz: 1760 },
  ],
  click: [{ start: 0, duration: 0.05, wave: 'square', peak: 0.05, hertz: 900 }],
  build: [
    { start: 0, duration: 0.12, wave: 'sine', peak: 0.22, hertz: 190, to: 70 },
    { start: 0.05, duration: 0.09, wave: 'triangle', peak: 0.1, hertz: 620, to: 880 },
  ],
  ball: [0, 0.45, 0.8].map((start) => ({
    start,
    duration: 0.12,
    wave: 'sine',
    peak: 0.2,
    hertz: 320,
    to: 90,
  })),
  splash: [
    { start: 0, duration: 0.3, wave: 'sine', peak: 0.14, hertz: 260, to: 1100 },
    { start: 0.12, duration: 0.25, wave: 'sine', peak: 0.1, hertz: 420, to: 1500 },
    { start: 0.3, duration: 0.3, wave: 'sine', peak: 0.07, hertz: 300, to: 900 },
  ],
  wave: [
    { start: 0, duration: 1.1, wave: 'triangle', peak: 0.07, hertz: 90, to: 320 },
    { start: 0.5, duration: 1.2, wave: 'triangle', peak: 0.06, hertz: 340, to: 80 },
  ],
  bear: [{ start: 0, duration: 0.4, wave: 'sawtooth', peak: 0.07, hertz: 300, to: 120 }],
} satisfies Record<string, Tone[]>;

/** Also plays if the game's sound is off, as notifications have their own setting. */
export function notifyPing() {
  const ping = { duration: 0.22, wave: 'sine', peak: 0.12 } as const;
  play(
    [
      { ...ping, start: 0, hertz: 880 },
      { ...ping, start: 0.09, hertz: 1175 },
    ],
    true,
  );
}

/** `moon` is for a great success, and `bear` for a failure. */
export function sfx(kind: keyof typeof sounds) {
  play(sounds[kind]);
}

const partials = [
  { hertz: 880, peak: 0.175, duration: 1.6 },
  { hertz: 1320, peak: 0.0875, duration: 1.4 },
  { hertz: 1760, peak: 0.0525, duration: 1.2 },
  { hertz: 2640, peak: 0.028, duration: 1 },
];

export function bell() {
  play([0, 0.45].flatMap((start) => partials.map((partial) => ({ ...partial, start, wave: 'sine' }))));
}

let audio: AudioContext | undefined;

/** Throws on devices without sound. */
export function openAudio() {
  audio ??= new AudioContext();
  // Browsers block sound until the player has touched the page.
  if (audio.state !== 'running') audio.resume();
  return audio;
}

function play(tones: Tone[], isOn = sound) {
  if (!isOn) return;
  try {
    const context = openAudio();
    for (const tone of tones) schedule(context, tone);
  } catch {
    // The device has no sound.
  }
}

function schedule(context: AudioContext, { start, duration, wave, peak, hertz, to }: Tone) {
  const begin = context.currentTime + start;
  const end = begin + duration;
  const voice = new OscillatorNode(context, { type: wave, frequency: hertz });
  voice.frequency.setValueAtTime(hertz, begin);
  if (to) voice.frequency.exponentialRampToValueAtTime(to, end);
  const loudness = new GainNode(context, { gain: 0 });
  loudness.gain.setValueAtTime(0, begin);
  loudness.gain.linearRampToValueAtTime(peak, begin + 0.01);
  loudness.gain.exponentialRampToValueAtTime(0.0001, end);
  voice.connect(loudness).connect(context.destination);
  voice.start(begin);
  voice.stop(end + 0.05);
}

export function install() {
  applySettings.after('sound', () => {
    sound = ls<boolean>('korl-sound', sound);
    soundUi();
  });
  $('soundbtn')?.addEventListener('click', () => {
    setSound(!sound);
    if (!sound) return;
    bell();
    toast('Sound on: the opening and closing bell, plus a ka-ching when you close a trade in profit.');
  });
}
