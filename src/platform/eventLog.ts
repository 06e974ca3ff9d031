type EventSink = (name: string, params: Readonly<Record<string, unknown>>) => void;

let sink: EventSink = () => {};

/** Passes an event to the function set by `setEventSink`. Does nothing until there is one. */
export const logEvent: EventSink = (name, params) => sink(name, params);

export function setEventSink(next: EventSink): void {
  sink = next;
}
