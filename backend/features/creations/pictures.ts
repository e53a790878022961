import { createHash, randomUUID } from 'node:crypto';
import fs from 'node:fs/promises';
import path from 'node:path';
import { MAX_PICTURE_LENGTH } from '../../../records/creations/creation.ts';
import type { ServerSettings } from '../../../settings.ts';
import { type Kind, need } from '../../define.ts';
import { rateLimit } from '../../http/rate-limit.ts';
import { picturesIn, writeNew } from '../../pictures/files.ts';
import { pictureIn } from '../../pictures/kinds.ts';

/** A small file can hold a picture too large for a phone's memory. The studios save up to 768 × 768 pixels. */
const MAX_PIXELS = 600_000;

export const dataAddress: Kind<string> = (value): value is string =>
  typeof value === 'string' && value.length < MAX_PICTURE_LENGTH;

/** Decodes a picture from a data URL. Its type comes from the content, and its name is a hash of it. */
export function pictureFrom(address: string) {
  const content = Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
  const picture = pictureIn(content);
  need(picture, 'need_file');
  const { type, width, height } = picture;
  need(width * height > 0 && width * height <= MAX_PIXELS, 'need_file');
  const name = createHash('sha256').update(content).digest('hex').slice(0, 40);
  return { content, file: `${name}.${type.replace('image/', '')}` };
}

/** Uploads per day and account. Each takes up space for a while, even if the call is refused afterwards. */
const uploads = rateLimit(300, 24 * 60);

/**
 * Writes a picture before the record that refers to it. Rewrites existing files, as the cleanup spares new ones. The
 * cleanup looks for pictures in the tables of `routes/buckets.ts`.
 */
export async function savePicture(settings: ServerSettings, account: string, address: string) {
  uploads.count(account);
  const { content, file } = pictureFrom(address);
  const place = path.join(picturesIn(settings), 'creations', file);
  const half = `${place}.${randomUUID()}`;
  await writeNew(half, content);
  await fs.rename(half, place);
}
