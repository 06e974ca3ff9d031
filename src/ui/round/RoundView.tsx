import { observer } from 'mobx-react-lite';
import { type ComponentRef, Fragment, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { setReachable } from '../../platform/reach';
import { DisplayModel } from '../display/DisplayModel';

interface RoundViewProps {
  readonly round: {
    /** There is a deal on the table. */
    readonly isRoundLoaded: boolean;
  };
  readonly dialogs: {
    /** The view of each open dialog, by its id. Every dialog is a layer over the whole table. */
    readonly dialogViews: ReadonlyMap<string, ReactNode>;
    readonly isModal: boolean;
  };
  readonly headerView?: ReactNode;
  readonly rootView?: ReactNode;
  readonly bidView?: ReactNode;
  readonly offerView?: ReactNode;
  /** Describes the play to users of a screen reader. */
  readonly logView?: ReactNode;
  /** Only online: shows who is at the table until the deal arrives. */
  readonly roundNotReadyView?: ReactNode;
}

/** The table with its header, cards and speech bubbles, and the dialogs above them. */
export const RoundView = observer(function RoundView(props: RoundViewProps) {
  const { round, dialogs, headerView, rootView, bidView, offerView, logView, roundNotReadyView } = props;
  const { isRoundLoaded } = round;
  const { dialogViews, isModal } = dialogs;
  const { safeAreaLeft, safeAreaRight, safeAreaBottom } = DisplayModel;
  const table = useRef<ComponentRef<typeof View>>(null);

  useLayoutEffect(() => setReachable(table.current, !isModal), [isModal]);

  return (
    <View style={[styles.container, styles.screen]}>
      <View ref={table} style={styles.container}>
        {headerView}
        <View style={[styles.cards, { left: safeAreaLeft, right: safeAreaRight, bottom: safeAreaBottom }]}>
          {rootView}
        </View>
        {isRoundLoaded ? (
          <View
            style={[
              styles.callouts,
              { marginLeft: safeAreaLeft, marginRight: safeAreaRight, marginBottom: safeAreaBottom },
            ]}
          >
            {bidView}
            {offerView}
          </View>
        ) : (
          roundNotReadyView
        )}
      </View>
      {logView}
      {[...dialogViews].map(([id, view]) => (
        <Fragment key={id}>{view}</Fragment>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1 },
  /** Keeps the browser from scrolling when something gets the focus before it has slid into the screen. */
  screen: { overflow: 'clip' as 'hidden' },
  cards: { position: 'absolute', top: 0, pointerEvents: 'box-none' },
  callouts: { flex: 1, pointerEvents: 'box-none' },
});
