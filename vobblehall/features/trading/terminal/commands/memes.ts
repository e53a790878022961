import type { Meme } from '../../../../../records/trading/memes.ts';
import { get } from '../../../../core/backend.ts';
import { el } from '../../../../shared/elements.ts';
import { followingOf, mxImg } from '../../memes/looks.ts';
import { mxp } from '../../points.ts';
import { addPicture, tl } from '../output.ts';

export async function memes() {
  const dearest = await get<Meme[]>('mx_market?select=ticker,price,likes,holders&order=price.desc&limit=8');
  tl('DOVI VEZUZUZI · TOP 8', 'hd');
  if (!dearest.length) tl('No memes listed yet.', 'dim');
  for (const [index, meme] of dearest.entries())
    tl(`${index + 1}. ${meme.ticker} · ${mxp(meme.price)} pts · ${followingOf(meme)}`);
}

export async function randomMeme() {
  const all = await get<Meme[]>('mx_market?select=meme_id,ticker,image_path,handle,price&limit=300');
  const found = all[Math.floor(Math.random() * all.length)];
  if (!found) return tl('No memes yet.', 'dim');
  const { meme_id, ticker, image_path, handle, price } = found;
  tl(`${ticker} by ${handle} · ${mxp(price)} pts`, 'hd');
  const line = tl('');
  addPicture(line, mxImg(image_path), ticker);
  const link = el('a', 'tlink', `Trade ${ticker} →`);
  link.href = `#memes?m=${meme_id}`;
  line.append(link);
}
