/*
 * Turns a file chosen by the player into a square logo and stores it on the server. The file
 * passes a size check, cropSquare and store, and the resulting path goes into logo.img through
 * use, which also refreshes the buttons and tells the caller. The logo object belongs to the
 * caller and changes only after a successful upload or when the picture is removed.
 */
import { type ClanLogo, LOGO_SIZE } from '../../../../records/clans/logo.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { isX } from '../../../core/player.ts';
import { token } from '../../../core/token.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { KEY, SB } from '../../../shared/address.ts';
import { rid } from '../../../shared/device.ts';
import { el, say } from '../../../shared/elements.ts';
import { fetchWithTimeout } from '../../../shared/fetch-with-timeout.ts';
import { jwtClaims } from '../../../shared/sign-in-record.ts';

const MAX_BYTES = 8_000_000;

/** Lets the player upload a logo. It is used once the form is saved. */
export function clUpload(host: HTMLElement, logo: ClanLogo, onChange: () => void) {
  const chooser = el('input');
  Object.assign(chooser, { type: 'file', accept: 'image/png,image/jpeg,image/webp', hidden: true });
  const row = el('div', 'crow');
  // The file input is hidden, so this button opens it. Players without an X sign-in are sent to
  // sign in instead.
  const upload = v3Btn(row, '', () => (isX() ? chooser.click() : signIn()), 'ghost');
  const remove = v3Btn(row, 'Use emblem instead', () => use(null), 'ghost');
  const note = el(
    'small',
    null,
    'Square works best. PNG, JPG or WebP. No offensive pictures: the team removes them.',
  );
  note.role = 'status';
  host.append(chooser, row, note);
  chooser.onchange = () => {
    const [file] = chooser.files ?? [];
    // Clearing the input lets the same file be picked again, as the browser reports no change
    // otherwise. The file has to be taken out first, since clearing empties the list.
    chooser.value = '';
    if (file) void uploadLogo(file);
  };
  label();

  function label() {
    upload.textContent = logo.img ? 'Change picture' : 'Upload your own logo';
    upload.disabled = false;
    remove.hidden = !logo.img;
  }

  function use(path: string | null) {
    logo.img = path;
    label();
    onChange();
  }

  async function uploadLogo(file: File) {
    if (file.size > MAX_BYTES) return say(note, 'That file is too big (max 8 MB).', 'dn');
    upload.disabled = true;
    upload.textContent = 'Uploading…';
    // Failures in either step become null, so the code below always runs and can tell an
    // unreadable picture from a failed upload.
    const picture = await cropSquare(file).catch(() => null);
    const path = picture && (await store(picture).catch(() => null));
    // Brings back the button's text and enables it before any of the outcomes is reported.
    label();
    if (!picture) return say(note, 'Could not read that picture.', 'dn');
    if (!path) return say(note, 'Upload failed. Try another picture.', 'dn');
    use(path);
    say(note, 'Picture ready. Save to use it.', 'up');
  }
}

/** Crops the middle of a picture, and scales it to the size of logos. */
async function cropSquare(file: File) {
  const whole = await createImageBitmap(file);
  const side = Math.min(whole.width, whole.height);
  const surface = el('canvas');
  surface.width = surface.height = LOGO_SIZE;
  const pen = surface.getContext('2d');
  if (!pen) return null;
  pen.imageSmoothingQuality = 'high';
  // A picture of 1200 by 800 gives a side of 800, a left edge of 200 and a top edge of 0, which
  // cuts 200 pixels from both sides.
  const [left, top] = [(whole.width - side) / 2, (whole.height - side) / 2];
  pen.drawImage(whole, left, top, side, side, 0, 0, LOGO_SIZE, LOGO_SIZE);
  // Frees the decoded picture at once instead of waiting for garbage collection.
  whole.close();
  // The promise gives null when the browser can't encode the canvas.
  return new Promise<Blob | null>((drawn) => surface.toBlob(drawn, 'image/webp', 0.86));
}

/** Uploads a picture to the player's own folder, and returns its path. */
async function store(picture: Blob) {
  const bearer = await token();
  const account = bearer && jwtClaims(bearer)?.sub;
  // Browsers that can't encode WebP use PNG instead.
  const ending = picture.type === 'image/webp' ? 'webp' : 'png';
  const path = `c/${account}/${rid().slice(0, 16)}.${ending}`;
  // With x-upsert off, an upload can't replace a file that already has this path.
  const answer = await fetchWithTimeout(`${SB}/storage/v1/object/clanlogos/${path}`, {
    method: 'POST',
    headers: {
      apikey: KEY,
      Authorization: `Bearer ${bearer}`,
      'Content-Type': picture.type,
      'x-upsert': 'false',
    },
    body: picture,
  });
  return answer.ok ? path : null;
}
