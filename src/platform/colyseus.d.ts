/** Types for those parts of the room library that we use. Its package doesn't export its own types. */
declare module 'colyseus.js' {
  export class Room<State> {
    constructor(name: string);
    readonly id: string;
    readonly state: State;
    readonly connection: { readonly transport: { readonly ws: WebSocket } };
    connect(address: string): void;
    onMessage(type: '*', listener: (type: string | number, payload: unknown) => void): void;
    onStateChange(listener: (state: State) => void): void;
    onError(listener: (code?: number, message?: string) => void): void;
    onLeave(listener: (code: number) => void): void;
    send(type: string, payload: string): void;
    leave(): Promise<number>;
  }

  export class Client {
    constructor(endpoint: string);
    joinOrCreate<State>(name: string, options: object, stateType: new () => State): Promise<Room<State>>;
    create<State>(name: string, options: object, stateType: new () => State): Promise<Room<State>>;
    joinById<State>(id: string, options: object, stateType: new () => State): Promise<Room<State>>;
  }
}
