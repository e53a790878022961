/** Event handlers mustn't return `false`: it would cancel the event, so that players couldn't click into a field. */
type Handler<Name extends keyof HTMLElementEventMap> = (
  this: GlobalEventHandlers,
  event: HTMLElementEventMap[Name],
  // biome-ignore lint/suspicious/noConfusingVoidType: with `void` alone, a handler may give back anything
) => void | Promise<unknown>;

/** Only events that handlers can cancel. */
interface HTMLElement {
  onauxclick: Handler<'auxclick'> | null;
  onbeforeinput: Handler<'beforeinput'> | null;
  onbeforetoggle: Handler<'beforetoggle'> | null;
  oncancel: Handler<'cancel'> | null;
  onclick: Handler<'click'> | null;
  oncontextmenu: Handler<'contextmenu'> | null;
  oncopy: Handler<'copy'> | null;
  oncut: Handler<'cut'> | null;
  ondblclick: Handler<'dblclick'> | null;
  ondragover: Handler<'dragover'> | null;
  ondragstart: Handler<'dragstart'> | null;
  ondrop: Handler<'drop'> | null;
  oninvalid: Handler<'invalid'> | null;
  onkeydown: Handler<'keydown'> | null;
  onkeypress: Handler<'keypress'> | null;
  onmousedown: Handler<'mousedown'> | null;
  onmousemove: Handler<'mousemove'> | null;
  onmouseup: Handler<'mouseup'> | null;
  onpaste: Handler<'paste'> | null;
  onpointerdown: Handler<'pointerdown'> | null;
  onpointermove: Handler<'pointermove'> | null;
  onpointerup: Handler<'pointerup'> | null;
  onreset: Handler<'reset'> | null;
  onselectstart: Handler<'selectstart'> | null;
  onsubmit: Handler<'submit'> | null;
  onwheel: Handler<'wheel'> | null;
}
