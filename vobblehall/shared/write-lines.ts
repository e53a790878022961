type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * Sends what the player writes, line after line. The field is free for the next one at once, so that nothing written
 * meanwhile gets lost. What was refused can be mended there, unless the player has begun anew.
 */
export function writeLines(
  form: HTMLFormElement,
  field: Field,
  send: (text: string) => Promise<unknown>,
  refused: (error: unknown) => void,
) {
  let sending: Promise<unknown> = Promise.resolve();
  const fill = (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
  };
  form.onsubmit = (event) => {
    event.preventDefault();
    const text = field.value.trim();
    if (!text) return;
    fill('');
    sending = sending
      .then(() => send(text))
      .catch((error) => {
        fill(field.value || text);
        refused(error);
      });
  };
}
