type Field = HTMLInputElement | HTMLTextAreaElement;

/** What the player has begun to write, by whom it is for, with the field in which it was seen last. */
const begun = new Map<string, { words: string; field: Field }>();

/** Keeps what is written in a field for this reader alone, while the panel shows others or is built anew. */
export function keepWords(field: Field, reader: string) {
  field.dataset.kept = '';
  field.value = begun.get(reader)?.words ?? '';
  const latest = { words: field.value, field };
  begun.set(reader, latest);
  field.addEventListener('input', () => {
    const now = begun.get(reader) ?? latest;
    now.words = now.field.value;
    // What was refused comes back into the field that it was sent from, which may be gone.
    if (now.field !== field && field.value) giveBack(field.value, reader);
  });
}

/** Whoever has begun anew gets it back as soon as the field is free. */
function giveBack(words: string, reader: string) {
  const now = begun.get(reader);
  if (now?.field.value) now.field.addEventListener('input', () => giveBack(words, reader), { once: true });
  else if (now) now.words = now.field.value = words;
}
