import { zezoT } from '../../../../core/language/language.ts';
import '../../../../../page/look/creations/showroom.css';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { type Subject, subjectFrom } from '../../../../../records/creations/uploaded-renders.ts';
import { toast } from '../../../../core/message.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el, markMeaning } from '../../../../shared/elements.ts';
import { choosePicture } from '../../kit/chosen-file.ts';
import { crField, crRow, crSaveBtn } from '../../kit/controls.ts';
import { fontLoaded, fontOf } from '../../kit/lettering.ts';
import { encoded, loadPicture, scaled } from '../../kit/packing.ts';
import { crSaveNft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';

const SUBJECTS = [
  ['house', 'House'],
  ['interior', 'Interior'],
  ['building', 'Building'],
  ['vehicle', 'Vehicle'],
  ['character', 'Character'],
  ['scene', 'Scene'],
] as const;
const TYPES = ['png', 'jpeg', 'webp'];
/** The longest side that is displayed, and the one that is saved. */
const [SHOWN, SAVED] = [900, 768];
const MAX_DESCRIPTION_LENGTH = 200;
const GROUND = '#120a0e';

interface Upload {
  /** A data URL, and the original size of the file. */
  picture: string | null;
  w: number;
  h: number;
  sub: Subject;
  about: string;
}

export async function open(draft: CreationRecord | null) {
  const { w, h, sub } = draft?.data ?? {};
  const begun: Upload = {
    picture: null,
    w: Number(w ?? 0),
    h: Number(h ?? 0),
    sub: subjectFrom(sub),
    about: draft?.about ?? '',
  };
  if (!draft) return openWindow(null, begun);
  const image = await loadPicture(draft.thumb).catch(() => null);
  if (image) openWindow(draft, { ...begun, picture: encoded(scaled(image, 1), 0.98) });
  else toast('Your picture did not arrive. Check your connection and try again.');
}

function openWindow(draft: CreationRecord | null, begun: Upload) {
  const maker = crModal('📸 Upload a render');
  maker.ov.classList.add('showroom');
  const canvas = el('canvas');
  maker.wrap.append(canvas);
  const [side, below] = [el('div', 'crdesk'), el('div', 'crdesk')];
  maker.side.append(side, below);
  let upload = begun;

  const about =
    'Made a house, room, car or character in Blender, SketchUp, Unreal or another 3D tool? Upload the render and sell it as your own NFT. Only upload work you made yourself.';
  side.append(el('p', 'crsaid', about));
  v3Btn(side, '📁 Choose a render', choose, 'ghost');

  function choose() {
    choosePicture({ types: TYPES, most: 25, longest: SHOWN }, ({ canvas: picture, width: w, height: h }) => {
      Object.assign(upload, { picture: encoded(picture, 0.95), w, h });
      show(upload);
      maker.changed();
    });
  }

  async function show(now: Upload) {
    upload = { ...now };
    below.replaceChildren();
    crRow(below, 'What is it?', SUBJECTS, upload.sub, (sub) => {
      upload.sub = sub;
      maker.changed();
    });
    markMeaning(below, 'Building', 'A building');
    const write = (text: string) => {
      upload.about = text;
      maker.changed();
    };
    const example = 'Modern villa, rendered in Blender';
    crField(below, 'Description (optional)', upload.about, example, write, MAX_DESCRIPTION_LENGTH);
    paint(canvas, upload.picture ? await loadPicture(upload.picture).catch(() => null) : null);
  }

  async function save(button: HTMLButtonElement) {
    const { picture, w, h, sub, about } = upload;
    if (!picture) return toast('Choose a render first.');
    await crSaveNft(
      maker,
      'render',
      canvas,
      { sub, w, h, max: SAVED },
      zezoT('My render'),
      about.trim(),
      button,
    );
  }

  crSaveBtn(maker.side, null, save);
  void show(begun);
  void fontLoaded().then(() => upload.picture || paint(canvas, null));
  maker.guard({ maker: 'uploaded render', draft, read: () => ({ ...upload }), show });
  if (!draft && !upload.picture) choose();
}

function paint(canvas: HTMLCanvasElement, picture: HTMLImageElement | null) {
  const { width, height } = picture ?? { width: 768, height: 576 };
  Object.assign(canvas, { width, height });
  const surface = canvas.getContext('2d');
  if (!surface) return;
  surface.fillStyle = GROUND;
  surface.fillRect(0, 0, width, height);
  if (picture) return surface.drawImage(picture, 0, 0);
  Object.assign(surface, { textAlign: 'center', fillStyle: 'rgb(255 255 255 / 0.8)' });
  surface.font = fontOf('800 24px');
  surface.fillText(zezoT('Choose your render (PNG, JPG or WEBP)'), width / 2, height / 2);
}
