import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import { type AnimationFrame, animate } from '../../platform/animation';
import { holdFocus } from '../../platform/focus';
import { SuitIcon } from '../components/SuitIcon';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

/** How long it takes until all parts of a page have appeared, in ms. */
const PAGE_DURATION = 4000;
/** How long the table takes to slide in before the first page, in ms. */
const TABLE_ARRIVAL = 500;

interface Table {
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly headerTotalHeight: number;
}

interface TutorialIntroViewProps {
  readonly table: Table;
  readonly onDone: () => void;
}

/** Introduces the game on three pages. A tap leads to the next one, even if the page isn't complete yet. */
export const TutorialIntroView = observer(function TutorialIntroView({
  table,
  onDone,
}: TutorialIntroViewProps) {
  const [step, setStep] = useState(0);
  const turn = () => (step + 1 < pages.length ? setStep(step + 1) : onDone());
  const Page = pages[step];
  const view = useRef<ComponentRef<typeof View>>(null);
  // Screen readers read whatever gets the focus. So each page is a button that gets the focus, and the page's
  // text is its name. The first page waits until the table has slid in, because screen readers miss the focus
  // before that.
  useLayoutEffect(() => holdFocus(view.current, step === 0 ? TABLE_ARRIVAL : 0), [step]);
  const { safeAreaTop, safeAreaRight, safeAreaBottom, isHeaderHidden } = DisplayModel;
  return (
    <Pressable
      key={step}
      ref={view}
      role="button"
      style={[StyleSheet.absoluteFill, styles.layer]}
      onPress={turn}
    >
      <Page table={table} />
      <Text
        style={[
          styles.counter,
          Styles.fonts.font_20,
          { top: (isHeaderHidden ? 4 : 16) + safeAreaTop, right: 24 + safeAreaRight },
        ]}
      >
        {`${step + 1}/${pages.length}`}
      </Text>
      <View style={[styles.foot, { bottom: 16 + safeAreaBottom }]}>
        <Entrance at={0.9} isDropping={false}>
          <Text style={[styles.next, Styles.fonts.font_16]}>
            {LanguageTranslations.TUTORIAL_FLOW_BASIC_INTRO_TAP_TO_CONTINUE}
          </Text>
        </Entrance>
      </View>
    </Pressable>
  );
});

/** The first page of the introduction: the cards of the deck. */
const Deck = observer(function Deck() {
  return (
    <View style={styles.page}>
      <Entrance at={0.2} isDropping={false}>
        <View style={styles.frame}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_CARDS" size="font_32" number={32} />
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_CARDS_INFO" size="font_22" isLight />
        </View>
      </Entrance>
      <View style={DisplayModel.isHeaderHidden ? styles.row : styles.column}>
        <Entrance at={0.4}>
          <View style={styles.frame}>
            <Line text="TUTORIAL_FLOW_BASIC_INTRO_SUITS" size="font_22" number={4} />
            <View style={styles.suits}>
              {[0, 1, 2, 3].map((suit) => (
                <SuitIcon key={suit} suit={suit} size={22} />
              ))}
            </View>
          </View>
        </Entrance>
        <Entrance at={0.6}>
          <View style={styles.frame}>
            <Line text="TUTORIAL_FLOW_BASIC_INTRO_FACES" size="font_22" number={8} />
            <Line text="TUTORIAL_FLOW_BASIC_INTRO_FACES_INFO" size="font_16" />
          </View>
        </Entrance>
      </View>
    </View>
  );
});

/**
 * The second page of the introduction: labels between the cards on the table, for the hands and the talon.
 */
const Seats = observer(function Seats({ table }: { table: Table }) {
  const { cardWidth, cardHeight, headerTotalHeight } = table;
  const { safeAreaLeft, safeAreaRight, safeAreaBottom, isHeaderHidden: isFlat } = DisplayModel;
  const area = {
    top: headerTotalHeight + GAP + (isFlat ? 0 : cardHeight),
    bottom: cardHeight + GAP + safeAreaBottom,
    left: cardWidth + GAP + safeAreaLeft,
    right: cardWidth + GAP + safeAreaRight,
  };
  return (
    <View style={[styles.seats, area]}>
      <Entrance at={0}>
        <View style={[styles.box, isFlat && { left: 2 * cardWidth + GAP }]}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_TALON" size="font_20" />
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_TALON_INFO" size="font_16" isLight />
        </View>
      </Entrance>
      <View style={styles.players}>
        <Entrance at={0.2} isDropping={false}>
          <Brace turn="0deg" />
        </Entrance>
        <Entrance at={0.05}>
          <View style={styles.box}>
            <Line text="TUTORIAL_FLOW_BASIC_INTRO_PLAYERS" size="font_20" />
            <Line text="TUTORIAL_FLOW_BASIC_INTRO_PLAYERS_INFO" size="font_16" isLight />
          </View>
        </Entrance>
        <Entrance at={0.25} isDropping={false}>
          <Brace turn="180deg" />
        </Entrance>
      </View>
      <Entrance at={0.3}>
        <Brace turn="-90deg" />
      </Entrance>
    </View>
  );
});

/** A curly bracket next to a hand. Its tip points to the middle of the table. */
function Brace({ turn }: { turn: string }) {
  return (
    <Text aria-hidden style={[styles.brace, { transform: [{ rotate: turn }, { scaleY: 1.5 }] }]}>
      {'}'}
    </Text>
  );
}

const GAP = 16;

/** The last page of the introduction: the goal of the game. */
const Goal = observer(function Goal() {
  return (
    <View style={styles.page}>
      <View style={[styles.frame, !DisplayModel.isHeaderHidden && styles.goal]}>
        <Entrance at={0} isDropping={false}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_GAME_1" size="font_32" />
        </Entrance>
        <Entrance at={0.1}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_GAME_2" size="font_22" />
        </Entrance>
        <Entrance at={0.2}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_GAME_3" size="font_16" />
        </Entrance>
        <Entrance at={0.3}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_GAME_4" size="font_16" />
        </Entrance>
        <Entrance at={0.4}>
          <Line text="TUTORIAL_FLOW_BASIC_INTRO_GAME_5" size="font_16" />
        </Entrance>
      </View>
    </View>
  );
});

const pages = [Deck, Seats, Goal];

interface LineProps {
  readonly text: TextKey;
  readonly size: keyof typeof Styles.fonts;
  /** A number to show before the text, as in "32 cards". */
  readonly number?: number;
  readonly isLight?: boolean;
}

const Line = observer(function Line({ text, size, number, isLight }: LineProps) {
  const words = LanguageTranslations[text];
  return (
    <Text style={[styles.text, Styles.fonts[size], isLight && styles.light]}>
      {number === undefined ? words : `${number} ${words}`}
    </Text>
  );
});

interface EntranceProps {
  /** When this part of the page appears, as a share of `PAGE_DURATION`. */
  readonly at: number;
  /** Whether this part of the page drops into place. Otherwise it appears a little too large and shrinks. */
  readonly isDropping?: boolean;
  readonly children: ReactNode;
}

/** Makes a part of a page appear at a certain moment. */
function Entrance({ at, isDropping = true, children }: EntranceProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(
    () => animate(view.current, entrance(at, isDropping), { duration: PAGE_DURATION }),
    [at, isDropping],
  );
  return <View ref={view}>{children}</View>;
}

function entrance(at: number, isDropping: boolean): AnimationFrame[] {
  const before = isDropping ? 'translateY(-80px)' : 'scale(1.1)';
  const arrival = isDropping ? 'translateY(10px)' : 'scale(1)';
  const rest = isDropping ? 'translateY(0)' : 'scale(1)';
  return [
    { at: 0, opacity: 0, transform: before },
    { at, opacity: 0, transform: before },
    { at: Math.min(at + 0.1, 1), opacity: 1, transform: arrival },
    { at: Math.min(at + 0.2, 1), opacity: 1, transform: rest },
    { at: 1, opacity: 1, transform: rest },
  ];
}

const styles = StyleSheet.create({
  layer: { zIndex: 1, backgroundColor: 'rgba(0,0,0,0.4)', cursor: 'auto', outlineWidth: 0 },
  counter: { position: 'absolute', color: Colors.onDark },
  foot: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
  next: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.8)',
    color: Colors.onDark,
  },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 16 },
  column: { gap: 16 },
  row: { flexDirection: 'row', gap: 16 },
  frame: {
    minWidth: 160,
    minHeight: 100,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 24,
    paddingVertical: 16,
    borderRadius: 18,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.hairline,
    backgroundColor: 'rgba(0,0,0,0.8)',
  },
  goal: { minHeight: 300, maxWidth: 400, justifyContent: 'space-around' },
  seats: { position: 'absolute', alignItems: 'center', justifyContent: 'space-between' },
  players: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  box: {
    minWidth: 130,
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 6,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.hairline,
    backgroundColor: 'rgba(0,0,0,0.8)',
  },
  brace: {
    width: 26,
    color: Styles.withOpacity(Colors.onDark, 0.6),
    fontSize: 64,
    lineHeight: 64,
    fontWeight: '100',
    textAlign: 'center',
  },
  suits: { flexDirection: 'row', gap: 12 },
  text: { color: Colors.onDark, textAlign: 'center' },
  light: { fontWeight: '300' },
});
