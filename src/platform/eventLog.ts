type EventSink = (name: string, params: Readonly<Record<string, unknown>>) => void;

let sink: EventSink = () => {};

/** Tells the analytics service what happened. */
export const logEvent: EventSink = (name, params) => sink(name, params);

export function setEventSink(next: EventSink): void {
  sink = next;
}
