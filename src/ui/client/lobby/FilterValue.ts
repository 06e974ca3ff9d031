/** A filter for the tables in the lobby. */
export type FilterValue =
  | { readonly type: 'MY_ROOMS' }
  | { readonly type: 'CONVENTION'; readonly v: string }
  | { readonly type: 'PLAYERS' | 'HAS_ONLINE'; readonly v: number }
  | { readonly type: 'POOL_SEGMENT'; readonly v: { readonly from: number; readonly to: number } };
