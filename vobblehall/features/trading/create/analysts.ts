/*
 * Shows the analysts' pane: a feed of notes with their price targets and results, and a board of
 * the ten analysts with the most points. anaLoad reads the notes, the board and the blocked
 * players side by side, then builds both lists anew. It draws only for the latest request and the
 * same player, so a slow answer can't replace a newer one.
 */
import { TF } from '../../../../records/trading/calls.ts';
import { type Analyst, type AnalystNote, NOTE_POINTS } from '../../../../records/trading/create.ts';
import { get } from '../../../core/backend.ts';
import { blockedPlayers } from '../../../core/identity/blocked.ts';
import { plink } from '../../../core/identity/profile.ts';
import { lab } from '../../../core/page/prices.ts';
import { showFailure } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { ago, fmtShort, pts, usd } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { nameParameter } from '../desk/account.ts';
import { anaPx } from './forms/note-form.ts';
import { me } from './state.ts';

/**
 * Keyed by a note's result. An open note has none, and noteCard shows its due date instead.
 */
const results = {
  target: { text: `🎯 Target reached · +${NOTE_POINTS.target}`, classes: 'up' },
  hit: { text: `✓ Right call · +${NOTE_POINTS.hit}`, classes: 'up' },
  miss: { text: '✗ Missed', classes: 'dn' },
};

/** The latest notes, and the player's own: all open ones and the last results. */
export async function readNotes(name?: string) {
  const feed = 'analyst_feed?select=*';
  // Ends with a bare column name, to which the requests below add their condition: `=is.null` for
  // open notes, `=not.is.null` for settled ones.
  const own = `${feed}&handle_key=eq.${nameParameter(name ?? '')}&result`;
  const found = await Promise.all([
    get<AnalystNote[]>(`${feed}&limit=30`),
    name ? get<AnalystNote[]>(`${own}=is.null`) : [],
    name ? get<AnalystNote[]>(`${own}=not.is.null&order=due_at.desc&limit=12`) : [],
  ]);
  // The player's own notes can also be among the latest 30, so the Map keeps one for each id.
  // Sorting by id then mixes the three answers, newest first.
  const notes = new Map(found.flat().map((note) => [note.id, note]));
  return [...notes.values()].sort((one, other) => other.id - one.id);
}

const newRequest = requestOrder();

export async function anaLoad() {
  anaPx();
  const { isLatest } = newRequest();
  const name = me();
  // If one request fails, nothing is shown: without the blocked players, their notes couldn't be
  // left out.
  const found = await Promise.all([
    readNotes(name),
    get<Analyst[]>('analyst_board?select=*&settled=gt.0&order=points.desc,accuracy.desc&limit=10'),
    blockedPlayers(),
  ]).catch(() => null);
  // This comes before the failure message too, so that an outdated request can't replace a good
  // feed with an error.
  if (name !== me() || !isLatest()) return;
  const feed = $('anafeed');
  if (!found) {
    feed?.replaceChildren();
    if (feed) showFailure(feed, "Notes can't be reached right now.", anaLoad);
    return;
  }
  const [all, analysts, blocked] = found;
  const notes = all.filter(({ handle }) => !blocked.includes(handle));
  const none = el('p', 'cnone', 'No notes yet. Be the first analyst!');
  feed?.replaceChildren(...(notes.length ? notes.map(noteCard) : [none]));
  // The board only asks for analysts with a settled note, so it can be empty while the feed is
  // not.
  const nobody = el('p', 'cnone', 'The first notes are settled after a week.');
  $('anaboard')?.replaceChildren(...(analysts.length ? analysts.map(analystRow) : [nobody]));
}

function noteCard(note: AnalystNote) {
  const { rating, symbol, target, price_at, price_now, horizon, handle, created_at, due_at, result } = note;
  const card = el('article', 'cxnote');
  const head = el('p', 'cxnotehead');
  const words = el('b');
  words.append(
    el('i', `cxrating ${rating}`, rating.toUpperCase()),
    ` ${lab(symbol)} · target ${usd(target)}`,
  );
  head.append(words, el('small', null, ago(created_at)));
  const about = el('small');
  about.append(plink(handle), ` · at ${usd(price_at)} · now ${usd(price_now)} · ${TF[horizon]}`);
  card.append(head, about);
  const thesis = el('p', null, note.note);
  // Players' texts are never translated.
  thesis.translate = note.is_bot;
  if (note.note) card.append(thesis);
  const { text, classes } = result
    ? results[result]
    : { text: `Open until ${fmtShort(due_at)}`, classes: '' };
  card.append(el('small', classes, text));
  return card;
}

function analystRow({ handle, points, accuracy, settled }: Analyst) {
  const row = el('p', 'ckv');
  const player = el('span');
  player.append(plink(handle));
  const figures = el('b', null, pts(points));
  figures.append(el('small', null, `${accuracy}% right · ${settled} ${settled === 1 ? 'note' : 'notes'}`));
  row.append(player, figures);
  return row;
}
